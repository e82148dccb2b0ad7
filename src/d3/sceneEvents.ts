import type { NodePointerEvent } from '#engine';

/** Events of the 3D scenes on `gEventMgr`. */
export const SceneEvent = {
  /** A scene was loaded and is shown. */
  LOADED: 'Scene_Loaded',
  /** Emitted with the fraction of shaders that are compiled. */
  SHADER_COMPILE: 'Scene_ShaderCompile',
  /** A drop's display time is over. */
  DROP_END: 'fielDropDesEvent',
} as const;

/** The pointer was pressed, released or left over the 3D scene. */
export const POINTER_EVENT = 'mouse_stage';

declare global {
  interface GameEvents {
    [SceneEvent.LOADED]: [];
    [SceneEvent.SHADER_COMPILE]: [progress: number];
    [SceneEvent.DROP_END]: [DropEnd];
    [POINTER_EVENT]: [NodePointerEvent];
  }
}

export interface DropEnd {
  /** Position in stage coordinates. */
  readonly pos: { readonly x: number; readonly y: number };
  readonly rare: number;
}
