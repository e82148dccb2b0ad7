import { pickBy } from 'es-toolkit';
import { EBuildType, EChannelId, type EnvRecord } from '#src/framework/env/Env';

/** Build settings that Vite takes from its mode, the `.env` files and the environment. See `.env.example`. */
export interface BuildSettings {
  readonly PROD: boolean;
  readonly VITE_API_URL?: string;
  readonly VITE_CDN?: string;
  readonly VITE_APP_ID?: string;
  readonly VITE_GAME_CHANNEL?: string;
  readonly VITE_SALES_CHANNEL?: string;
  readonly VITE_NOTICE?: string;
}

/** Returns the values that a build writes over the defaults of the environment record. An empty setting changes nothing. */
export function buildValues(settings: BuildSettings, isInShell: boolean): Partial<EnvRecord> {
  const values: Partial<EnvRecord> = {
    buildType: settings.PROD ? EBuildType.release : EBuildType.debug,
    httpUrl: settings.VITE_API_URL?.replace(/\/+$/, ''),
    cdn: settings.VITE_CDN,
    appid: settings.VITE_APP_ID,
    game_channel_id: Number(settings.VITE_GAME_CHANNEL) || (isInShell && settings.PROD ? EChannelId.pvro : undefined),
    channel_id: Number(settings.VITE_SALES_CHANNEL || settings.VITE_APP_ID),
    pub: settings.VITE_NOTICE,
  };
  return pickBy(values, Boolean);
}
