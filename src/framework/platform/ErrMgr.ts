import { Module } from '../app/Module';
import { EPostStep } from '../startup/EPostStep';

declare global {
  interface Modules {
    err: ErrMgr;
  }
}

/** In release builds, reports every uncaught error and shows each distinct one once. */
export class ErrMgr extends Module {
  static override readonly _name = 'err';

  private readonly shown = new Set<string>();

  override afterStart(): void {
    if (!m.env.isRelease) return;
    globalThis.onerror = (message, _source, _line, _column, error) => this.report(message, error);
    // An error after an `await` arrives as a rejection.
    globalThis.onunhandledrejection = ({ reason }) =>
      this.report(String(reason), reason instanceof Error ? reason : undefined);
  }

  private report(message: Event | string, error?: Error): void {
    m.login.pushStepData(EPostStep.crash);
    if (!error) return;
    const { pubVer, pubTime } = m.env;
    const text = `版本：${pubVer} 打包时间：${pubTime} 捕获错误\n${message}\n${error.stack}`;
    ELog.e(text);
    m.env.postException(text);
    if (this.shown.has(text)) return;
    this.shown.add(text);
    alert(`出错啦，请把此信息截图给研发商\n${text}`);
  }
}
