// What a family calls the devices that are signed in.
import { browserIn, systemIn } from './browsers.ts';

/** What is not recognised stays as it was sent. */
export function deviceName(userAgent: string): string {
  const known = [browserIn(userAgent), systemIn(userAgent)].filter(Boolean);
  return known.join(' · ') || userAgent;
}
