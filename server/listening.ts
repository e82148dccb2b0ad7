import { isIP } from 'node:net';
import { hostname, networkInterfaces } from 'node:os';

/** Why the server can't listen, in words for the person who has started it. */
export function whyNotListening(
  error: NodeJS.ErrnoException,
  { host, port = 8080 }: { readonly host: string; readonly port?: string | number },
): string {
  if (error.code === 'EADDRINUSE') return `Port ${port} is taken. Choose another one with --port N.`;
  if (error.code === 'EACCES') return `This user may not listen on port ${port}. Choose one from 1024 with --port N.`;
  if (error.code === 'ENOTFOUND' || error.code === 'EADDRNOTAVAIL') {
    const name = isIP(host) ? '' : `, and --name ${host} lets browsers use that name`;
    return `"${host}" is no address of this machine. --host 0.0.0.0 listens on all that it has${name}.`;
  }
  return error.message;
}

const isOnAll = (address: string): boolean => address === '0.0.0.0' || address === '::';

/**
 * The names by which browsers may reach the server: those that its owner has chosen, and on all addresses the machine's
 * own, which no foreign site can have.
 */
export function namesOf(host: string, chosen: readonly string[] = []): string[] {
  const [machine] = hostname().split('.');
  const own = isOnAll(host) ? [hostname(), machine!, `${machine}.local`] : [];
  return [host, ...chosen, ...own].map((name) => name.toLowerCase());
}

/** Addresses under which a browser reaches the server. One that listens on all of them has no address of its own. */
export function addressesOf(address: string): string[] {
  if (!isOnAll(address)) return [address.includes(':') ? `[${address}]` : address];
  const inNetwork = Object.values(networkInterfaces())
    .flatMap((found = []) => found)
    .filter(({ family, internal }) => family === 'IPv4' && !internal);
  return ['127.0.0.1', ...inNetwork.map((one) => one.address)];
}
