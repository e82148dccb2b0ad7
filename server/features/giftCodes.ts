/** Gift codes. Each can be redeemed once per player, and the gift is mailed. */

import { handle } from '#server/game/handlers';
import { keptState } from '#server/game/keptState';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import type { Pair } from '#src/config/rows/Row';
import { HeroMsg } from '#src/proto';
import { sendMail } from './mails';

/** Rows of cfg_mail. The first one announces the next code. */
const Letter = { announcing: 72, plain: 73 };
const ANNOUNCED = 'FIRSTLIGHT';

/** These codes are public, not secrets. */
const gifts = new Map<string, readonly Pair[]>([
  [
    'DAWN666',
    [
      [1, 66],
      [200113, 1],
      [200104, 3],
    ],
  ],
  [
    ANNOUNCED,
    [
      [2, 8888],
      [200116, 1],
    ],
  ],
]);

const usedBy = keptState('giftCodes.used', (_: Player) => new Set<string>());

handle(HeroMsg.redeemCode, (player, { redeem_code }) => {
  const code = redeem_code.trim().toUpperCase();
  const items = gifts.get(code) ?? refuse(Code.noSuchGiftCode);
  const used = usedBy(player);
  if (used.has(code)) refuse(Code.giftCodeUsed);
  used.add(code);
  sendMail(player, { template: used.has(ANNOUNCED) ? Letter.plain : Letter.announcing, items });
});
