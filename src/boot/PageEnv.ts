import { EEnvFunc } from '#src/framework/env/Env';
import { H5Env } from '#src/framework/env/H5Env';
import { PageSdk } from '#src/framework/platform/PageSdk';
import { GetUUID } from '#src/framework/util/random';
import { getItem, setItem } from '#src/framework/util/storage';
import { showExitDialog } from './backKey';

const DEVICE_KEY = 'imei';

/** Environment for a page that is served by the same host as its API, as in local play. */
export class PageEnv extends H5Env {
  override httpUrl = `${location.origin}/api`;
  override game_channel_id = 1;
  override channel_id = 1;
  override sdk = new PageSdk();
  override pub = '开发版本 | 本机服务器 | 适合16周岁以上用户';

  override nativeBridge(name: string): unknown {
    if (name === EEnvFunc.exitDialog) showExitDialog();
    return name === 'getImei' ? deviceId() : undefined;
  }
}

/** Browsers have no device id, so a random one is generated and stored. */
function deviceId(): string {
  const id = getItem(DEVICE_KEY) ?? GetUUID();
  setItem(DEVICE_KEY, id);
  return id;
}
