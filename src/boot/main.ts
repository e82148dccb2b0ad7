declare global {
  function loadLib(url: string, done?: () => void): void;
  function hideLoading(): void;
  var bundleName: string;
}

loadLib(bundleName);

export {};
