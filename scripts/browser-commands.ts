// What tests in the browser may ask of Node: a call to the real local server, which runs here with its data in memory.
import type { BrowserCommand } from 'vitest/node';
import type { buildApp } from '#server/app.ts';

interface Answer {
  readonly status: number;
  readonly body: unknown;
}

declare module 'vitest/browser' {
  interface BrowserCommands {
    callServer(path: string, body: object, token?: string): Promise<Answer>;
    /** The last one-time code that the number was sent. */
    lastCode(mobile: string): Promise<string | undefined>;
    closeServer(): Promise<void>;
  }
}

/** Loaded when a test asks for it: the runner starts without the server, whatever state that is in. */
const serverFile = new URL('../server/app.ts', import.meta.url).href;

let running: ReturnType<typeof buildApp> | undefined;
const local = () => {
  running ??= import(serverFile).then((module: { buildApp: typeof buildApp }) => module.buildApp());
  return running;
};

const callServer: BrowserCommand<[path: string, body: object, token?: string]> = async (_, path, body, token) => {
  const { app } = await local();
  const headers = token ? { authorization: `Bearer ${token}` } : {};
  const answer = await app.inject({ method: 'POST', url: `/api/v1${path}`, payload: body, headers });
  return { status: answer.statusCode, body: answer.json() };
};

const lastCode: BrowserCommand<[mobile: string]> = async (_, mobile) => (await local()).server.network.lastCode(mobile);

const closeServer: BrowserCommand<[]> = async () => {
  await (await running)?.app.close();
  running = undefined;
};

export const browserCommands = { callServer, lastCode, closeServer };
