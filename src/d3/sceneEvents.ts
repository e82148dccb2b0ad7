/** Events of the 3D scenes on `gEventMgr`. */
export const SceneEvent = {
  /** A scene was loaded and is shown. */
  LOADED: 'Scene_Loaded',
  /** With the share of the shaders that are compiled. */
  SHADER_COMPILE: 'Scene_ShaderCompile',
  /** `DropEnd`: what was dropped has lain long enough. */
  DROP_END: 'fielDropDesEvent',
} as const;

export interface DropEnd {
  /** On the stage. */
  readonly pos: { readonly x: number; readonly y: number };
  readonly rare: number;
}
