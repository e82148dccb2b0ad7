import './registry';
import { LOG_LEVEL, Log } from './app/Log';

// Globals for every unit test: an empty registry and a silent log.
globalThis.m = {} as Modules;
globalThis.ELog = new Log({ ...console });
ELog.logLv = LOG_LEVEL.NOLOG;
