// Where a service of language models lives, as staff typed it.

/** Undefined for what is no address of a service. A model may run beside the server, so local ones are fine. */
function readAddress(typed: string): URL | undefined {
  const text = typed.trim();
  const url = URL.canParse(text) ? new URL(text) : undefined;
  // What stands before an @ would be a secret in plain sight.
  return url && /^https?:$/.test(url.protocol) && !url.username && !url.password ? url : undefined;
}

export const isServiceAddress = (typed: string): boolean => readAddress(typed) !== undefined;

/** Scheme, host and port: whoever answers there is one and the same. */
export const originOf = (typed: string): string | undefined => readAddress(typed)?.origin;

export const hostOf = (typed: string): string => readAddress(typed)?.host ?? '';

/** What the service offers under this path. */
export function addressOf(typed: string, path: string): string | undefined {
  const url = readAddress(typed);
  return url && `${url.origin}${url.pathname.replace(/\/+$/, '')}${path}`;
}
