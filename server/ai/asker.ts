// Whoever asks and then leaves, or taps "Cancel", costs nothing more.
import type { FastifyReply } from 'fastify';

/** Ends with the connection of whoever waits for this answer. */
export function whileWaited({ raw }: FastifyReply): AbortSignal {
  const gone = new AbortController();
  raw.once('close', () => {
    if (!raw.writableFinished) gone.abort();
  });
  return gone.signal;
}
