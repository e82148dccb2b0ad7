/** What views are written with. */
export * from './EngineUtil';
export * from './layers/GLayerMgr';
export * from './layers/LayerMgr';
export * from './layers/LayerType';
export * from './manager/LUIMgr';
export { UILoadStateType } from './manager/ViewLoader';
export { egfUIComponent, type ViewRef } from './manager/ViewRegistry';
export * from './pool/LPoolMgr';
export * from './pool/PoolMgr';
export * from './tips/D2TweenEffectUtil';
export * from './tips/Toast';
export * from './tween/TweenUtil';
export * from './view/ScreenConst';
export * from './view/UIBaseComp';
export * from './view/UIEventKey';
export * from './view/UIPanel';
