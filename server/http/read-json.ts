// Reads the body of a call. Refused are names that would reach into every object, and a depth at which whatever walks
// through the body would run out of stack.
import type { FastifyInstance } from 'fastify';
import { unreadable } from './refusal.ts';

const deepest = 100;

export function readJsonBodies(app: FastifyInstance) {
  const read = app.getDefaultJsonParser('error', 'error');
  app.addContentTypeParser('application/json', { parseAs: 'string' }, (request, body, done) => {
    // A change without details may come with an empty body.
    if (body === '') return done(null);
    read(request, String(body), (error, value) => {
      if (error || !isTooDeep(value)) done(error, value);
      else done(unreadable(400));
    });
  });
}

function isTooDeep(value: unknown): boolean {
  let level = [value];
  for (let depth = 0; level.length > 0; depth++) {
    if (depth > deepest) return true;
    level = level.flatMap((member) => (typeof member === 'object' && member !== null ? Object.values(member) : []));
  }
  return false;
}
