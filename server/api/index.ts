import type { Game } from '#server/game/Game';
import { maskWords } from '#server/game/words';
import { HttpError, Router } from '#server/http';
import { notice } from './notice';
import { payOrder } from './payments';
import { findPlayers } from './players';
import { serverHistory, serverPage } from './servers';
import { ApiCode, apiReply, signed } from './signed';

/** Far longer than any text that players write. */
const LONGEST_TEXT = 1000;

/** The game's API and the publisher's account service. */
export function apiRoutes(game: Game, names: readonly string[]): Router {
  return (
    new Router('/api/', names)
      .post(
        'Index/index/announcement',
        signed(() => ({ ...apiReply(ApiCode.success), ...notice })),
      )
      .post(
        'index/Server/getServerHistory',
        signed((fields, { host }) => serverHistory(game, fields, host)),
      )
      .post(
        'Index/Server/ServerList',
        signed((fields, { host }) => serverPage(fields, host)),
      )
      .post('Index/User/find', async (exchange) => {
        const form = new URLSearchParams(await exchange.body());
        exchange.json(apiReply(ApiCode.success, findPlayers(game, form)));
      })
      // Only a publisher needs progress statistics, so they are validated and discarded.
      .post(
        'index/index/pushStepData',
        signed((fields) => {
          if (typeof fields.get('record', 'data').step !== 'string') throw new HttpError(400, '"step" is no text');
          return apiReply(ApiCode.success);
        }),
      )
      .post(
        'index/gamevro/auth',
        signed((fields) => {
          // There is no publisher here that could have issued a token.
          fields.get('text', 'tokenvro');
          return apiReply(ApiCode.badToken, { msg: '登录凭证无效' });
        }),
      )
      // Pays an order. Nobody is charged, as the client's payment sheet says.
      .post(
        'index/gamevro/pay',
        signed((fields) => payOrder(game, fields.get('text', 'order_id'))),
      )
      .post(
        'index/gamevro/filterWord',
        signed((fields) => {
          const word = fields.get('text', 'word');
          if (word.length > LONGEST_TEXT) throw new HttpError(413, 'the text is too long');
          return apiReply(ApiCode.accountSuccess, { word: maskWords(game.st, word) });
        }),
      )
  );
}
