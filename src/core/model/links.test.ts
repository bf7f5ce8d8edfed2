/*
 * Runs classifyLink over two tables: links that open, compared by their route or by the address as
 * URL writes it, and links that must give undefined.
 */
import { expect, test } from 'vitest';
import { classifyLink } from './links.ts';

const opened = (link: string) => {
  const target = classifyLink(link);
  return target && (target.kind === 'app' ? target.route : target.url.href);
};

// Dots after the question mark are no climb: only the path is checked.
test.each([
  ['/app/home', '/app/home'],
  ['/app?tab=..', '/app?tab=..'],
  ['varnudex://reports?range=month', '/app/reports?range=month'],
  [' https://example.com/a ', 'https://example.com/a'],
  ['tel:+982112345678', 'tel:+982112345678'],
])('%s opens %s', (link, place) => expect(opened(link)).toBe(place));

test.each([
  '',
  '/application',
  '/app/../admin',
  '/app/%2E%2e/admin',
  '/app/a\\..\\..\\admin',
  'varnudex://',
  'tel:',
  'ftp://example.com',
  'javascript:alert(1)',
  '#top',
])('"%s" opens nothing', (link) => expect(classifyLink(link)).toBeUndefined());
