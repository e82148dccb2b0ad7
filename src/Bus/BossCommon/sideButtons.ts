import type { BattleButton } from '#src/Bus/Common/BattleRightListRunTime';
import { ResConfig } from '#src/config/ResConfig';

const { common1, frame, headicon } = ResConfig.engineUIRes.atlas;
const guild = 'res/atlas/uiRes/guild.atlas';
const worldBoss = 'res/atlas/uiRes/worldBoss.atlas';

/** Atlases needed by the boss map and boss fight overlays. */
export const hudAtlases = [common1, frame, headicon, guild, worldBoss];

/** Places the chat window at the very bottom. */
const BOTTOM_Y = 0;

export const openChat = (): void => void m.main_m.openChatView(BOTTOM_Y);

export const chatButton: BattleButton = { icon: 'uiRes/guild/icon_chat.png', title: '聊 天', cb: openChat };
