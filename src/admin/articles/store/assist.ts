// Help with writing an article.
import { atom } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { serverSnapshot } from '#core/live/server-snapshot.ts';
import { docOf, textListOf, textOf } from '#core/model/json.ts';
import { ask, post, type RequestOptions } from '#core/network/index.ts';

/**
 * Asks the server which kinds of writing help it offers, and requests suggestions of one kind. The
 * list here is the limit: AssistKind is derived from it, and names from the server that are not in
 * it are dropped. assistKindsProvider shows the result only to those who hold article_create.
 */
export const assistKinds = ['title', 'summary', 'seo', 'outline', 'tags', 'improve'] as const;
export type AssistKind = (typeof assistKinds)[number];

const offered = serverSnapshot<readonly AssistKind[]>({
  load: () =>
    ask((told) => {
      const { available, kinds } = docOf(told);
      const known = textListOf(kinds).flatMap((name) => assistKinds.find((kind) => kind === name) ?? []);
      // Available without a single known kind means all kinds are offered; anything but a plain
      // true means none.
      return available === true ? (known.length > 0 ? known : assistKinds) : [];
    }, '/admin/article/ai/status'),
  freshFor: 0,
});

/** The kinds that are offered by now; none where it is not available, or not for this person. */
export const assistKindsProvider = atom((get) =>
  get(permissionSetProvider).allows('article_create') ? (get(offered).value ?? []) : [],
);

export interface AssistRequest {
  readonly kind: AssistKind;
  readonly title: string;
  readonly content: string;
  readonly selection: string;
}

export const requestHelp = (request: AssistRequest, options: RequestOptions) =>
  post((told) => textListOf(docOf(told).suggestions).map(textOf), '/admin/article/ai/assist', request, {
    ...options,
    timeoutMs: 115_000,
  });
