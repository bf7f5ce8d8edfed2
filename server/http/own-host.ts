// This server is for its own machine alone. A website may let a name of its own point here and would then read all that the
// browser may, sign-in codes too: such a name gets no answer.
import type { IncomingMessage } from 'node:http';
import { Refusal } from './refusal.ts';

const ownName = /^(?:localhost|127(?:\.\d{1,3}){3}|\[::1\])(?::\d+)?$/i;

export const isForUs = ({ headers }: Pick<IncomingMessage, 'headers'>) => ownName.test(headers.host ?? '');

export const strangeName = new Refusal(421, (t) =>
  t(
    'این سرور فقط با نام localhost جواب می‌دهد.',
    'This server only answers to the name localhost.',
    'لا يستجيب هذا الخادم إلا للاسم localhost.',
  ),
);
