// Pictures that an outside service draws.
import { callService, type Outcome, type Service, type Watched, within } from './request.ts';

export interface Drawing extends Service {
  readonly model: string;
  readonly prompt: string;
  /** Such as "1536x1024". */
  readonly size: string;
  readonly signal?: AbortSignal | undefined;
}

const timeoutMs = 110_000;
const maxPictureBytes = 20_000_000;

/** What is found is the picture in base64. */
export const drawPicture = (server: Watched, { model, prompt, size, signal, ...service }: Drawing): Promise<Outcome> =>
  callService(server, service, {
    path: '/images/generations',
    body: { model, prompt, size, n: 1, response_format: 'b64_json' },
    timeoutMs,
    maxBytes: maxPictureBytes,
    signal,
    read: (answer) => {
      const picture = within(answer, 'data', 0, 'b64_json');
      return typeof picture === 'string' ? picture : undefined;
    },
  });
