#include "app/app.h"

bool App::IsQuitting()
{
    return false;
}
