import './registry';
import { LOG_LEVEL, Log } from './app/Log';

// What every unit test finds as the client's own globals: an empty registry and a log that writes nothing.
globalThis.m = {} as Modules;
globalThis.ELog = new Log({ ...console });
ELog.logLv = LOG_LEVEL.NOLOG;
