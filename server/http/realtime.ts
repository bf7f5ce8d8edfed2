// Live news over one WebSocket per device: frames { type, payload }, to a person or to all who follow a topic.
import type { Server as HttpServer, IncomingMessage } from 'node:http';
import type { Duplex } from 'node:stream';
import { type WebSocket, WebSocketServer } from 'ws';
import { docOf, memberOf, textOf } from '#core/model/json.ts';
import type { Doc } from '#core/model/record.ts';
import { may, type Person } from '../people/people.ts';
import { isForUs } from './own-host.ts';

export interface Line {
  readonly person: Person;
  readonly sessionId: string;
  readonly topics: Set<string>;
  readonly socket: WebSocket;
}

interface Topic {
  /** Who may follow it; everybody when left out. */
  readonly permission?: string;
}

/** A device follows a topic with the frame NAME.subscribe and leaves it with NAME.unsubscribe. */
const topics: Readonly<Record<string, Topic>> = {
  notification: {},
  'price-board': {},
  monitor: { permission: 'monitor_view' },
};

export class Realtime {
  readonly #lines = new Set<Line>();
  readonly #server = new WebSocketServer({ noServer: true, maxPayload: 64 * 1024 });

  /** Takes in the connections to /ws/connect; `identify` tells who holds the token. */
  attach(http: HttpServer, identify: (token: string) => Pick<Line, 'person' | 'sessionId'> | undefined) {
    http.on('upgrade', (request: IncomingMessage, socket: Duplex, head: Buffer) => {
      // Nothing stands behind this handler: an error that leaves it, or the socket, ends the whole server.
      socket.on('error', () => socket.destroy());
      const address = URL.parse(request.url ?? '', 'http://localhost');
      let who: ReturnType<typeof identify>;
      try {
        if (address?.pathname === '/ws/connect' && isForUs(request))
          who = identify(address.searchParams.get('token') ?? '');
      } catch (error) {
        console.error('A live connection was refused:', error);
      }
      if (!who) {
        socket.end('HTTP/1.1 401 Unauthorized\r\nconnection: close\r\n\r\n');
        return;
      }
      this.#server.handleUpgrade(request, socket, head, (opened) =>
        this.#open({ ...who, topics: new Set(), socket: opened }),
      );
    });
  }

  /** Tells a person on all their devices, except the one from which the news came. */
  tell(personId: string, type: string, payload: Doc = {}, exceptSession?: string) {
    this.#send((line) => line.person.id === personId && line.sessionId !== exceptSession, type, payload);
  }

  /** Tells everybody who follows the topic. */
  publish(topic: string, type: string, payload: Doc) {
    this.#send((line) => line.topics.has(topic), type, payload);
  }

  hangUp(sessionId: string) {
    for (const line of this.#lines) if (line.sessionId === sessionId) line.socket.close();
  }

  close() {
    for (const line of this.#lines) line.socket.terminate();
  }

  #open(line: Line) {
    this.#lines.add(line);
    line.socket.on('close', () => this.#lines.delete(line));
    line.socket.on('error', () => line.socket.terminate());
    line.socket.on('message', (data, isBinary) => {
      if (!isBinary) hear(line, String(data));
    });
  }

  #send(isMeant: (line: Line) => boolean, type: string, payload: Doc) {
    const frame = JSON.stringify({ type, payload });
    for (const line of this.#lines) if (isMeant(line)) line.socket.send(frame);
  }
}

/** A frame that cannot be read, or asks for what is not allowed, changes nothing. */
function hear(line: Line, text: string) {
  const [, name = '', wish] = /^(.+)\.(subscribe|unsubscribe)$/.exec(typeOf(text)) ?? [];
  const topic = memberOf(topics, name);
  if (!topic || (topic.permission && !may(line.person, topic.permission))) return;
  if (wish === 'subscribe') line.topics.add(name);
  else line.topics.delete(name);
}

function typeOf(text: string): string {
  try {
    return textOf(docOf(JSON.parse(text)).type);
  } catch {
    return '';
  }
}
