// A group of people who split bills.
import { id, record, text, textOr } from '../record.ts';

export const Dong = record('Dong', { id, title: textOr(''), inviteCode: text, createdById: text });
export type Dong = ReturnType<typeof Dong.read>;
