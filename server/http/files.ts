// Files that people send, and how they are handed out again: as data that no browser takes for a page of ours.
import type { FastifyInstance, FastifyRequest } from 'fastify';
import { unreadable } from './refusal.ts';

/** In bytes. */
export const largestFile = 15 * 1024 * 1024;
export const longestFileName = 200;

/** A picture stays a picture, whatever else somebody hid in it, and no browser keeps it for the next person. */
export const harmless = {
  'x-content-type-options': 'nosniff',
  'content-security-policy': "default-src 'none'; sandbox",
  'content-disposition': 'attachment',
  'cross-origin-resource-policy': 'same-origin',
  'cache-control': 'no-store',
};

/** Lets the routes of this app take bodies of the kind that carries files. */
export function readForms(app: FastifyInstance) {
  app.addContentTypeParser<Buffer<ArrayBuffer>>(
    'multipart/form-data',
    { parseAs: 'buffer' },
    async ({ headers }: FastifyRequest, body: Buffer<ArrayBuffer>) => {
      const form = new Response(body, { headers: { 'content-type': headers['content-type']! } });
      return form.formData().catch(() => Promise.reject(unreadable(400)));
    },
  );
}
