// Identifiers of records: random for what a person makes, derived for what every device must name alike.

/** Sent where a link to another record was taken away. */
export const nilId = '00000000-0000-0000-0000-000000000000';

export const newId = (): string => crypto.randomUUID();

/** Another identifier that follows from this one, the same on every device. `place` counts from 1. */
export function idBeside(id: string, place: number): string {
  const end = id.slice(-12);
  if (!/^[\da-f]{12}$/i.test(end)) return `${id}-${place}`;
  const next = (Number.parseInt(end, 16) + place) % 2 ** 48;
  return id.slice(0, -12) + next.toString(16).padStart(12, '0');
}

/** The identifier beside which this one would stand. */
export function idBehind(id: string, place: number): string {
  const end = id.slice(-12);
  if (!/^[\da-f]{12}$/i.test(end)) return id.endsWith(`-${place}`) ? id.slice(0, -`-${place}`.length) : '';
  const earlier = (Number.parseInt(end, 16) - place + 2 ** 48) % 2 ** 48;
  return id.slice(0, -12) + earlier.toString(16).padStart(12, '0');
}

/** The same name in the same namespace gives the same identifier on every device (a UUID of version 5). */
export async function idFromName(namespace: string, name: string): Promise<string> {
  const space = namespace.match(/[\da-f]{2}/gi)!.map((pair) => Number.parseInt(pair, 16));
  const source = new Uint8Array([...space, ...new TextEncoder().encode(name)]);
  const hash = new Uint8Array(await crypto.subtle.digest('SHA-1', source)).slice(0, 16);
  hash[6] = (hash[6]! & 0x0f) | 0x50;
  hash[8] = (hash[8]! & 0x3f) | 0x80;
  const hex = Array.from(hash, (byte) => byte.toString(16).padStart(2, '0')).join('');
  return hex.replace(/^(.{8})(.{4})(.{4})(.{4})/, '$1-$2-$3-$4-');
}
