import '#src/framework/registry';
import { bindToGlobal } from '#src/framework/app/binders';
import { LOG_LEVEL, Log } from '#src/framework/app/Log';

// Import this file first: every other file may use the registry and the log.
bindToGlobal('ELog')(Log);
ELog.logLv = LOG_LEVEL.NONE;
