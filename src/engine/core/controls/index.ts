import { DisplayNode } from '../DisplayNode';
import { Dialog, Scene, View } from '../scene';

/** Every control that a scene can name. */
export const controls = { sprite: DisplayNode, view: View, scene: Scene, dialog: Dialog };
export type ControlName = keyof typeof controls;
