import { startEngine } from '../engine/browser';

declare global {
  /** The page's own functions and settings. */
  function loadLib(url: string, done?: () => void): void;
  function hideLoading(): void;
  var bundleName: string;
}

await startEngine();
loadLib(bundleName);
