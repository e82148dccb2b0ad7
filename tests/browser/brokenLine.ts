/*
 * Stands between the browser and the game's server as an HTTP proxy. Requests and answers are
 * piped through, except that a GET answer chosen by the rule is cut after one byte. Upgraded
 * connections, such as WebSockets, are passed on as raw bytes and never cut. The caller must call
 * end, or the proxy keeps listening.
 */
import { once } from 'node:events';
import { createServer, type IncomingMessage, request } from 'node:http';
import { type AddressInfo, connect, type Socket } from 'node:net';

export interface BrokenLine {
  readonly address: string;
  end(): void;
}

/** Serves the game at another address, and breaks off the downloads of the paths that `breaks` names after their first byte. */
export async function openBrokenLine(address: string, breaks: (path: string) => boolean): Promise<BrokenLine> {
  const { hostname, port, search } = new URL(address);
  const line = createServer((asked, response) => {
    const { url, method, headers } = asked;
    const onAnswer = async (answer: IncomingMessage) => {
      response.writeHead(answer.statusCode ?? 500, answer.headers);
      if (method !== 'GET' || !breaks(new URL(url ?? '', address).pathname)) {
        answer.pipe(response);
        return;
      }
      const [bytes] = (await once(answer, 'data')) as [Buffer];
      // Destroys the connection only once the byte is written, so the browser sees a download that
      // began and broke off.
      response.write(bytes.subarray(0, 1), () => response.destroy());
      answer.destroy();
    };
    const forwarded = request({ hostname, port, path: url, method, headers }, (answer) => void onAnswer(answer));
    asked.pipe(forwarded.on('error', () => response.destroy()));
  });
  line.on('upgrade', ({ url, rawHeaders }: IncomingMessage, page: Socket) => {
    const server = connect(Number(port), hostname);
    // rawHeaders alternates names and values: ['Host', 'a', 'Upgrade', 'b'] becomes 'Host: a' and
    // 'Upgrade: b'.
    const headers = rawHeaders.flatMap((name, index) => (index % 2 ? [] : `${name}: ${rawHeaders[index + 1]}`));
    server.write([`GET ${url} HTTP/1.1`, ...headers, '', ''].join('\r\n'));
    page.pipe(server).pipe(page);
    for (const socket of [page, server]) socket.on('error', () => socket.destroy());
  });
  // Port 0 lets the system pick a free port, which is known only after 'listening'.
  line.listen(0, '127.0.0.1');
  await once(line, 'listening');
  return {
    address: `http://127.0.0.1:${(line.address() as AddressInfo).port}/${search}`,
    end: () => {
      line.close();
      line.closeAllConnections();
    },
  };
}
