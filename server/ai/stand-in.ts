// A small service of models for tests, and for trying things out where none can be reached: node server/ai/stand-in.ts [PORT]
// Its models are named after what they do. http://localhost:PORT/sent shows what it was sent.
import { createServer, type IncomingMessage, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { docOf, listIn, textOf } from '#core/model/json.ts';
import type { Doc } from '#core/model/record.ts';
import { pngOf } from '#server/http/png.ts';

export interface Sent {
  readonly path: string;
  /** The whole header with the key; empty without one. */
  readonly authorization: string;
  readonly body: Doc;
  /** Whoever asked hung up before there was an answer. */
  isAbandoned: boolean;
}

export interface StandIn {
  readonly baseUrl: string;
  readonly sent: Sent[];
  /** What "ok" and "slow" say; by default an answer in the form that the question shows. */
  answer: (body: Doc) => string;
  close(): Promise<void>;
}

const slowMs = 4000;

export async function startStandIn(port = 0): Promise<StandIn> {
  const sent: Sent[] = [];
  const server = createServer(async (request, response) => {
    if (request.url === '/sent') return void json(response, 200, sent);
    const body = docOf(JSON.parse((await bodyOf(request)) || '{}'));
    const call = { path: request.url!, authorization: request.headers.authorization ?? '', body, isAbandoned: false };
    sent.push(call);
    response.once('close', () => {
      call.isAbandoned = !response.writableFinished;
    });
    const model = textOf(body.model);
    const draw = model === 'nonsense' ? noPicture : picture;
    const give = () => (call.path.endsWith('/images/generations') ? draw(response) : say(response, body, standIn));
    (ways[model] ?? (model.startsWith('slow') ? later : now))(response, give);
  });
  await new Promise<void>((resolve) => server.listen(port, '127.0.0.1', resolve));
  const standIn: StandIn = {
    baseUrl: `http://127.0.0.1:${(server.address() as AddressInfo).port}/v1`,
    sent,
    answer: inTheFormShown,
    close: () =>
      new Promise((resolve) => {
        server.close(() => resolve());
        server.closeAllConnections();
      }),
  };
  return standIn;
}

type Way = (response: ServerResponse, give: () => void) => void;
const now: Way = (_response, give) => give();
const later: Way = (response, give) => {
  const timer = setTimeout(give, slowMs);
  response.once('close', () => clearTimeout(timer));
};
const ways: Readonly<Record<string, Way>> = {
  silent: () => {},
  busy: (response) => json(response, 429, { error: { message: 'Too many requests' } }),
  broken: (response) => json(response, 500, { error: { message: 'Internal error' } }),
  locked: (response) => json(response, 401, { error: { message: 'Wrong key' } }),
  missing: (response) => json(response, 404, { error: { message: 'No such model' } }),
  page: (response) => response.writeHead(200, { 'content-type': 'text/html' }).end('<h1>Welcome</h1>'),
  moved: (response) => response.writeHead(302, { location: '/elsewhere' }).end(),
};

function json(response: ServerResponse, status: number, answer: unknown) {
  response.writeHead(status, { 'content-type': 'application/json' }).end(JSON.stringify(answer));
}

async function bodyOf(request: IncomingMessage): Promise<string> {
  let text = '';
  for await (const part of request.setEncoding('utf8')) text += part;
  return text;
}

function say(response: ServerResponse, body: Doc, { answer }: StandIn) {
  const content = body.model === 'nonsense' ? 'Lorem ipsum {"title": ' : answer(body);
  if (!body.stream) {
    json(response, 200, {
      choices: [{ message: { role: 'assistant', content } }],
      usage: { prompt_tokens: 80, completion_tokens: 20 },
    });
    return;
  }
  response.writeHead(200, { 'content-type': 'text/event-stream' });
  for (const piece of content.match(/[\s\S]{1,40}/g) ?? []) {
    response.write(`data: ${JSON.stringify({ choices: [{ delta: { content: piece } }] })}\n\n`);
  }
  response.end('data: [DONE]\n\n');
}

/** A question that shows a form between ``` is answered in it, with a few of its own words for each "…". */
function inTheFormShown({ messages }: Doc): string {
  const texts = listIn(messages).map((message) => textOf(docOf(message).content));
  const form = texts.map((text) => /```(?:json)?\n([\s\S]*?)\n```/.exec(text)?.[1]).find((found) => found);
  const heard = (texts.at(-1) ?? '').replace(/\s+/g, ' ').slice(0, 120);
  return form?.replaceAll('…', JSON.stringify(heard).slice(1, -1)) ?? `Stand-in: ${heard}`;
}

/** Of a kind that nobody here shows. */
const noPicture = (response: ServerResponse) => json(response, 200, { data: [{ b64_json: btoa('GIF89a') }] });

/** One colour, as a real picture. */
function picture(response: ServerResponse) {
  const [width, height] = [96, 64];
  const png = pngOf({ width, height, pixels: Buffer.alloc(width * height * 3, Buffer.from([47, 111, 94])) });
  json(response, 200, { data: [{ b64_json: png.toString('base64') }] });
}

if (import.meta.filename === process.argv[1]) {
  const { baseUrl } = await startStandIn(Number(process.argv[2] ?? 0));
  console.log(`The stand-in answers at ${baseUrl}`);
}
