import { loader } from '#assets';
import { startEngine } from '../engine/browser';
import { LoadingViewUI } from '../ui/scenes/loading/LoadingViewUI';

declare global {
  /** The page's own functions and settings. */
  function loadLib(url: string, done?: () => void): void;
  function hideLoading(): void;
  var bundleName: string;
}

const { stage } = await startEngine();
loader.load(['Scenes/loading/LoadingView.scene', 'res/atlas/uiRes/loadingPre.atlas'], () => {
  stage.addChild(new LoadingViewUI()).txt_tips.text = '正在进入游戏';
  loadLib(bundleName);
});
