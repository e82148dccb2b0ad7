/*
 * Tests the file server over real sockets. Each test fills a temporary folder, serves it on a
 * local port and looks at the raw reply, head and body in one buffer. Servers and folders are
 * registered for removal as soon as they exist, so they go away even when an expectation fails.
 */
import { mkdirSync, mkdtempSync, rmSync, utimesSync, writeFileSync } from 'node:fs';
import { createServer } from 'node:http';
import { type AddressInfo, connect } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { buffer } from 'node:stream/consumers';
import { brotliCompressSync, gunzipSync } from 'node:zlib';
import { expect, onTestFinished, test } from 'vitest';
import { serveFiles } from './files';

/** Returns raw responses: `fetch` would normalise paths and decompress bodies. */
async function serve(folder: string) {
  const server = createServer(serveFiles(folder));
  // Port 0 lets the system pick a free one.
  await new Promise<void>((done) => server.listen(0, '127.0.0.1', done));
  onTestFinished(() => void server.close());
  return (path: string, headers = '') => {
    const socket = connect((server.address() as AddressInfo).port, '127.0.0.1');
    // `Connection: close` makes the server end the socket, without which `buffer` would wait on.
    // Extra headers must bring their own line break, since the blank line follows directly.
    socket.write(`GET ${path} HTTP/1.1\r\nHost: x\r\nConnection: close\r\n${headers}\r\n`);
    return buffer(socket);
  };
}

function makeFolder(): string {
  const root = mkdtempSync(join(tmpdir(), 'files-'));
  onTestFinished(() => rmSync(root, { recursive: true }));
  return root;
}

test('files of the folder are served, and nothing outside it', async () => {
  const root = makeFolder();
  mkdirSync(join(root, 'page'));
  // Lies beside the served folder, so a path that got out would find a real file.
  writeFileSync(join(root, 'secret.txt'), 'secret');
  writeFileSync(join(root, 'page', 'index.html'), 'hello');
  const get = await serve(join(root, 'page'));
  expect(String(await get('/'))).toMatch(/200.*hello$/s);
  // "/%" can't be decoded and "/%00" holds a null character. "/none" is a proper path without a
  // file, and all get the same answer.
  for (const path of ['/../secret.txt', '/%2e%2e/secret.txt', '/..%2fsecret.txt', '/%00', '/%', '/none']) {
    expect(String(await get(path)), path).toMatch(/^HTTP\/1.1 404/);
  }
});

test('a large file is sent compressed, and only when it has changed', async () => {
  const root = makeFolder();
  const file = join(root, 'city.ls');
  writeFileSync(file, 'tree '.repeat(10_000));
  const get = await serve(root);
  const unpack = async () => {
    const reply = await get('/city.ls', 'Accept-Encoding: gzip, deflate\r\n');
    const body = reply.indexOf('\r\n\r\n') + 4;
    // The text has 50,000 bytes, so only a compressed reply can be this short.
    expect(reply.length).toBeLessThan(1000);
    return { head: String(reply.subarray(0, body)), text: String(gunzipSync(reply.subarray(body))) };
  };
  const { head, text } = await unpack();
  expect(text).toBe('tree '.repeat(10_000));
  // The dot doesn't match a carriage return, so the tag comes out without the line's end.
  const known = `If-None-Match: ${/^etag: (.*)$/m.exec(head)?.[1]}\r\n`;
  expect(String(await get('/city.ls', known))).toMatch(/^HTTP\/1.1 304/);

  writeFileSync(file, 'house');
  expect(String(await get('/city.ls', known))).toMatch(/200.*house$/s);
  expect((await unpack()).text).toBe('house');
});

test("a new build's page replaces the known one, even with the same size and modification time", async () => {
  const root = makeFolder();
  const file = join(root, 'index.html');
  const unpack = (text: string) => {
    writeFileSync(file, text);
    // Size and modification time are now equal for both builds, which leaves the change time to
    // tell them apart.
    utimesSync(file, 1, 1);
  };
  unpack('game-1.js');
  const get = await serve(root);
  const known = `If-None-Match: ${/^etag: (.*)$/m.exec(String(await get('/')))?.[1]}\r\n`;
  expect(String(await get('/', known))).toMatch(/^HTTP\/1.1 304/);
  unpack('game-2.js');
  expect(String(await get('/', known))).toMatch(/no-cache.*game-2.js$/s);
});

test('a precompressed copy is sent as it is, and only to browsers that accept it', async () => {
  const root = makeFolder();
  const script = 'play();'.repeat(1000);
  // The added space makes the copy differ from what the server would compress itself, so equal
  // bytes prove that the copy was sent.
  const copy = brotliCompressSync(`${script} `);
  writeFileSync(join(root, 'game.js'), script);
  writeFileSync(join(root, 'game.js.br'), copy);
  const get = await serve(root);
  expect((await get('/game.js', 'Accept-Encoding: gzip, br\r\n')).subarray(-copy.length)).toEqual(copy);
  expect(String(await get('/game.js')).endsWith(script)).toBe(true);
});
