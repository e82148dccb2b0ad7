import { sortBy } from 'es-toolkit';
import type { Game } from '#server/game/Game';
import { isOpen, type ServerInfo, servers } from '#server/game/servers';
import { ApiCode, apiReply, type Fields } from './signed';

const PER_PAGE = 20;

/** Every entry of the server list points to this server, under a different name. */
function record({ id, name, status }: ServerInfo, { protocol, hostname, host, port }: URL) {
  const isSecure = protocol === 'https:';
  const channel = { game_channel_id: 1, channel_id: 1 };
  return {
    id,
    server_id: id,
    ...channel,
    name,
    status,
    sorting: servers.length - id,
    host: isSecure ? `wss://${host}` : hostname,
    port: port || (isSecure ? '443' : '80'),
  };
}

/**
 * Returns the servers on which the account has roles, or the default server for a new account. The login page offers the
 * first one, so the server that was played last comes first.
 */
export function serverHistory(game: Game, fields: Fields, host: URL) {
  const account = fields.get('text', 'account_id');
  const roles = [...game.worlds.values()].flatMap((world) => world.playerOfAccount(account) ?? []);
  const latest = sortBy(roles, [({ isOnline, leftAt }) => (isOnline ? Number.NEGATIVE_INFINITY : -leftAt)]);
  const known = latest.map(({ world }) => world.info);
  const value = (known.length > 0 ? known : servers.filter(isOpen).slice(0, 1)).map((info) => record(info, host));
  return apiReply(ApiCode.accountSuccess, {
    value,
    total: servers.length,
    limit: PER_PAGE,
    hasHist: known.length > 0,
  });
}

export function serverPage(fields: Fields, host: URL) {
  const start = (fields.get('number', 'page') - 1) * PER_PAGE;
  const page = servers.slice(Math.max(0, start), start + PER_PAGE);
  return apiReply(ApiCode.success, { data: page.map((info) => record(info, host)) });
}
