// Serves the built app: compressed, kept by the browser for ever where the file's name changes with its content.
import { readFile, stat } from 'node:fs/promises';
import { extname, join, sep } from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress, constants } from 'node:zlib';
import type { FastifyReply, FastifyRequest } from 'fastify';
import { notFound } from './refusal.ts';

const types: Readonly<Record<string, string>> = {
  '.css': 'text/css; charset=utf-8',
  '.html': 'text/html; charset=utf-8',
  '.ico': 'image/x-icon',
  '.jpg': 'image/jpeg',
  '.js': 'text/javascript; charset=utf-8',
  '.json': 'application/json; charset=utf-8',
  '.map': 'application/json; charset=utf-8',
  '.png': 'image/png',
  '.svg': 'image/svg+xml',
  '.txt': 'text/plain; charset=utf-8',
  '.wasm': 'application/wasm',
  '.webmanifest': 'application/manifest+json',
  '.webp': 'image/webp',
  '.woff2': 'font/woff2',
};
const packedAlready = new Set(['.jpg', '.png', '.webp', '.woff2']);
const compress = promisify(brotliCompress);
const quickly = { params: { [constants.BROTLI_PARAM_QUALITY]: 6 } };

/** Every address without a file belongs to a page of the app, which finds it by itself. */
export function serveApp(folder: string) {
  const packed = new Map<string, Promise<Buffer>>();

  function pack(file: string, changedAt: number) {
    const key = `${file} ${changedAt}`;
    let result = packed.get(key);
    if (!result) {
      // The build has packed what a first visit loads.
      result = readFile(`${file}.br`).catch(async () => compress(await readFile(file), quickly));
      packed.set(key, result);
      // What could not be read this time is tried again at the next request.
      result.catch(() => packed.delete(key));
    }
    return result;
  }

  return async (request: FastifyRequest, reply: FastifyReply) => {
    const path = pathOf(request);
    if (!path || !['GET', 'HEAD'].includes(request.method) || /^\/(?:api|ws|__local)(?:\/|$)/.test(path))
      throw notFound;
    const asked = join(folder, path);
    const isInside = asked.startsWith(folder + sep);
    const found = isInside && extname(asked) ? await stat(asked).catch(() => undefined) : undefined;
    if (!found?.isFile() && extname(path)) throw notFound;
    const file = found?.isFile() ? asked : join(folder, 'index.html');
    const type = extname(file);
    const isLasting = file === asked && path.startsWith('/assets/');
    reply.header('cache-control', isLasting ? 'public, max-age=31536000, immutable' : 'no-cache');
    const { mtimeMs } = found ?? (await stat(file));
    const version = `W/"${mtimeMs}"`;
    reply.header('etag', version).header('vary', 'accept-encoding');
    if (request.headers['if-none-match'] === version) return reply.code(304).send();
    reply.type(types[type] ?? 'application/octet-stream');
    if (packedAlready.has(type) || !/\bbr\b/.test(String(request.headers['accept-encoding']))) return readFile(file);
    return reply.header('content-encoding', 'br').send(await pack(file, mtimeMs));
  };
}

/** The decoded path, or nothing when it cannot be read. */
function pathOf({ url }: FastifyRequest): string | undefined {
  try {
    const path = decodeURIComponent(url.split('?')[0]!);
    return path.includes('\0') ? undefined : path;
  } catch {}
}
