// The events in an answer that comes piece by piece. Loaded with the first of them.
import { type EventSourceMessage, EventSourceParserStream } from 'eventsource-parser/stream';

export type ServerEvent = Pick<EventSourceMessage, 'event' | 'data'>;

export const readEvents = (body: ReadableStream<Uint8Array<ArrayBuffer>>): ReadableStream<ServerEvent> =>
  body.pipeThrough(new TextDecoderStream()).pipeThrough(new EventSourceParserStream());
