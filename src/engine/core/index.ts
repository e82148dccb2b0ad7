/*
 * Gathers the engine core behind one import path and, on loading, hands the control classes to the
 * scene builder.
 */
import { controls } from './controls';
import { registerControls } from './scene';

export * from './Content';
export * from './classes';
export * from './controls';
export * from './Dispatcher';
export * from './DisplayNode';
export * from './Ease';
export * from './Graphics';
export * from './geometry';
export * from './Handler';
export * from './hitTest';
export { type KeyEvent as NodeKeyEvent, NodeEvent, PointerEvent as NodePointerEvent } from './NodeEvent';
export { Change } from './Placement';
export { MOUSE_ID } from './PointerRouter';
export * from './Pool';
export * from './Script';
export * from './Signal';
export * from './Stage';
export * from './scene';
export * from './services';
export * from './set';
export * from './TimeLine';
export { Timer, timer } from './Timer';
export * from './Tween';
export * from './text';

// `scene.ts` imports only a type from the controls, so its table of kinds is empty until this
// call. Without it, plain controls would become bare `DisplayNode`s.
registerControls(controls);
