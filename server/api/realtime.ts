// Live news over one WebSocket per device: frames { type, payload }, to a person or to all who follow a topic.
import type { Server as HttpServer, IncomingMessage } from 'node:http';
import type { Duplex } from 'node:stream';
import { type WebSocket, WebSocketServer } from 'ws';
import { docOf, textOf } from '#core/model/json.ts';
import type { Doc } from '#core/model/record.ts';
import { isForUs } from '#server/http/own-host.ts';
import { may, type Person } from '#server/people/people.ts';

/** A device that has the app open. */
export interface Line {
  readonly personId: string;
  readonly sessionId: string;
  readonly since: Date;
}

interface OpenLine extends Line {
  readonly socket: WebSocket;
  readonly followed: Set<string>;
}

export interface Topic {
  /** The member of a frame that names what is followed, such as "conversationId"; left out, the topic is one whole. */
  readonly part?: string;
  /** Who may follow it; everybody when left out. Asked again with all news, so that who loses the right hears no more. */
  readonly isFor?: (person: Person, part: string) => boolean;
  /** Runs when a device begins to follow; `answer` reaches that device alone. */
  readonly begin?: (person: Person, part: string, answer: (type: string, payload: Doc) => void) => void;
}

/** The same for everybody, or what each reader is told; undefined tells that reader nothing. */
export type News = Doc | ((reader: Person) => Doc | undefined);

type Heard = (person: Person, payload: Doc) => void;
type PresenceChange = (line: Line, isOpen: boolean) => void;

const placeOf = (topic: string, part: string) => `${topic} ${part}`;
const frameOf = (type: string, payload: Doc) => JSON.stringify({ type, payload });

export class Realtime {
  /** A device follows a topic with the frame NAME.subscribe and leaves it with NAME.unsubscribe. */
  readonly #topics = new Map<string, Topic>([
    ['notification', {}],
    ['price-board', {}],
    ['monitor', { isFor: (person) => may(person, 'monitor_view') }],
  ]);
  readonly #heard = new Map<string, Heard>();
  readonly #presence = new Set<PresenceChange>();
  readonly #lines = new Set<OpenLine>();
  readonly #server = new WebSocketServer({ noServer: true, maxPayload: 64 * 1024 });
  readonly #find: (personId: string) => Person | undefined;

  /** @param find gives the person as they are now: a line may stay open longer than a role */
  constructor(find: (personId: string) => Person | undefined) {
    this.#find = find;
  }

  /** Takes in the connections to /ws/connect; `identify` tells who holds the token. */
  attach(
    http: HttpServer,
    identify: (token: string) => { readonly person: Person; readonly sessionId: string } | undefined,
  ) {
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
      const { person, sessionId } = who;
      this.#server.handleUpgrade(request, socket, head, (opened) =>
        this.#open({ personId: person.id, sessionId, since: new Date(), followed: new Set(), socket: opened }),
      );
    });
  }

  addTopic(name: string, topic: Topic) {
    this.#topics.set(name, topic);
  }

  /** For what devices say beside following: `hear` runs with each frame of that type. */
  on(type: string, hear: Heard) {
    this.#heard.set(type, hear);
  }

  /** Who has the app open, on which devices. */
  get lines(): readonly Line[] {
    return [...this.#lines];
  }

  /** `changed` runs whenever a device comes or goes. */
  followPresence(changed: PresenceChange) {
    this.#presence.add(changed);
  }

  /** Tells a person on all their devices, except the one from which the news came. */
  tell(personId: string, type: string, payload: Doc = {}, exceptSession?: string) {
    this.#send((line) => line.personId === personId && line.sessionId !== exceptSession, type, payload);
  }

  /** Tells everybody who has the app open. */
  tellAll(type: string, payload: Doc, exceptSession?: string) {
    this.#send((line) => line.sessionId !== exceptSession, type, payload);
  }

  /** Tells everybody who follows the topic, or one part of it. */
  publish(topic: string, type: string, news: News, part = '') {
    const { isFor } = this.#topics.get(topic) ?? {};
    const place = placeOf(topic, part);
    const frame = typeof news === 'function' ? undefined : frameOf(type, news);
    for (const line of this.#lines) {
      if (!line.followed.has(place)) continue;
      if (frame && !isFor) {
        line.socket.send(frame);
        continue;
      }
      const reader = this.#find(line.personId);
      if (!reader || (isFor && !isFor(reader, part))) {
        line.followed.delete(place);
        continue;
      }
      const own = typeof news === 'function' ? news(reader) : undefined;
      if (frame ?? own) line.socket.send(frame ?? frameOf(type, own!));
    }
  }

  hangUp(sessionId: string) {
    for (const line of this.#lines) if (line.sessionId === sessionId) line.socket.close();
  }

  close() {
    // That everybody is gone then says nothing about them.
    this.#presence.clear();
    for (const line of this.#lines) line.socket.terminate();
  }

  #open(line: OpenLine) {
    this.#lines.add(line);
    line.socket.on('close', () => {
      this.#lines.delete(line);
      this.#tellPresence(line, false);
    });
    line.socket.on('error', () => line.socket.terminate());
    line.socket.on('message', (data, isBinary) => {
      if (isBinary) return;
      try {
        this.#hear(line, docOf(JSON.parse(String(data))));
      } catch (error) {
        // What cannot be read changes nothing; a fault of ours must not end the server.
        if (!(error instanceof SyntaxError)) console.error('A frame could not be taken in:', error);
      }
    });
    this.#tellPresence(line, true);
  }

  #tellPresence(line: Line, isOpen: boolean) {
    for (const changed of this.#presence) changed(line, isOpen);
  }

  #send(isMeant: (line: Line) => boolean, type: string, payload: Doc) {
    const frame = frameOf(type, payload);
    for (const line of this.#lines) if (isMeant(line)) line.socket.send(frame);
  }

  /** A frame that asks for what is not allowed changes nothing. */
  #hear(line: OpenLine, frame: Doc) {
    const person = this.#find(line.personId);
    if (!person) return;
    const [type, payload] = [textOf(frame.type), docOf(frame.payload)];
    const [, name = '', wish] = /^(.+)\.(subscribe|unsubscribe)$/.exec(type) ?? [];
    const topic = this.#topics.get(name);
    if (!topic) return this.#heard.get(type)?.(person, payload);
    const part = topic.part ? textOf(payload[topic.part]) : '';
    const place = placeOf(name, part);
    if (wish === 'unsubscribe') {
      line.followed.delete(place);
    } else if (!topic.isFor || topic.isFor(person, part)) {
      line.followed.add(place);
      topic.begin?.(person, part, (type, told) => line.socket.send(frameOf(type, told)));
    }
  }
}
