// Where a tap on a widget leads, as links from outside the app name it.
import type { PhoneWidget } from '#core/platform/widgets.ts';

const sections = { list: 'price-board', hero: 'price-board', report: 'reports', glance: 'home' } as const;

export const widgetLink = ({ kind, code }: PhoneWidget): string =>
  `varnudex://${sections[kind]}${code ? `/${code}` : ''}`;
