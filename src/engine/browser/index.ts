export { type EngineOptions, type RunningEngine, startEngine } from './startEngine';
