/** The stage's layers from bottom to top, one bit each. */
export enum LayerType {
  D3SceneLayer = 1,
  D3SceneHUDLayer = 2,
  PageLayer = 4,
  SmallMapLayer = 8,
  TouchLayer = 16,
  OverPageCommonLayer = 32,
  OverPageUILayer = 64,
  /** Pages inside tabbed windows. */
  UseCommonTabViewLayer = 128,
  /** The frame of the tabbed window. */
  CommonTabLayer = 256,
  TopUILayer = 512,
  PopUpUILayer = 1024,
  TipsUILayer = 2048,
  GuideUILayer = 4096,
  MaskUILayer = 8192,
  EffectLayer = 16384,
  UnknowLayer = 32768,
}

/** Bit mask of windows and popups. A question about a lost connection lies above them. */
export const WINDOW_LAYERS =
  LayerType.UseCommonTabViewLayer | LayerType.CommonTabLayer | LayerType.TopUILayer | LayerType.PopUpUILayer;

/** Bit mask of the layers on which a view replaces the existing ones. */
export enum LayerDepend {
  none = 0,
  /** `UseCommonTabViewLayer` and `CommonTabLayer`. */
  mutex = 384,
}
