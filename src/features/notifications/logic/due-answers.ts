// What a notification about a due offers to answer, and where each answer leads.
import type { DueButton, ObligationKind } from '#core/model/enums.ts';
import { memberOf, roundedOrNull, textOf } from '#core/model/json.ts';
import type { TextTriple } from '#core/model/language.ts';
import { factsOfKind } from '#core/model/notification-kinds.ts';
import type { Doc } from '#core/model/record.ts';
import { words } from '#core/model/words.ts';

export interface DueAnswer {
  readonly button: DueButton;
  readonly label: TextTriple;
  /** Absent where the notification itself does it: it comes back tomorrow. */
  readonly route?: string;
}

export interface DueRef {
  readonly kind: string;
  readonly id: string;
}

/** The record that fell due; undefined when the notification names none. */
export function dueRefOf(event: string, payload: Doc): DueRef | undefined {
  if (!factsOfKind(event)?.isDue) return;
  const [kind, id, chek, aghsat] = [payload.kind, payload.id, payload.chekId, payload.aghsatId].map((value) =>
    textOf(value).trim(),
  );
  if (kind && id) return { kind, id };
  if (chek) return { kind: 'chek', id: chek };
  return aghsat ? { kind: 'aghsat', id: aghsat } : undefined;
}

interface Answers {
  readonly whenLate: readonly DueButton[];
  /** What the payment of a late one is called, and that of any that comes in. */
  readonly paid?: TextTriple;
  readonly received?: TextTriple;
  readonly page: (id: string) => string;
  readonly pay: string;
  /** One record has many dues: the answer says which it means, so that an old notification answers for no later one. */
  readonly hasMany?: true;
}

const recordPage = (section: string) => (id: string) => `/app/${section}/${id}?`;
const answers: Readonly<Record<ObligationKind, Answers>> = {
  chek: {
    whenLate: ['pay', 'bounce', 'notYet'],
    paid: ['پاس شد', 'Cleared', 'صُرف'],
    page: recordPage('chek'),
    pay: 'pay=1',
  },
  aghsat: { whenLate: ['pay', 'notYet', 'snooze'], page: recordPage('aghsat'), pay: 'pay=1', hasMany: true },
  talab: {
    whenLate: ['pay', 'notYet', 'snooze'],
    received: ['وصول شد', 'Received', 'استُلم'],
    page: recordPage('talab'),
    pay: 'ask=paid',
  },
  recurring: {
    whenLate: ['pay', 'pause', 'notYet'],
    received: ['واریز شد', 'Received', 'تم الاستلام'],
    page: (id) => `/app/recurring?rule=${id}&`,
    pay: 'ask=paid',
    hasMany: true,
  },
};

const labels: Readonly<Record<DueButton, TextTriple>> = {
  pay: ['پرداخت شد', 'Paid', 'تم الدفع'],
  bounce: ['برگشت خورد', 'Bounced', 'ارتدّ'],
  notYet: words.notYet,
  pause: ['مکث', 'Pause', 'إيقاف مؤقت'],
  snooze: ['فردا یادم بنداز', 'Remind me tomorrow', 'ذكّرني غدًا'],
};

const orders: Readonly<Record<Exclude<DueButton, 'snooze'>, (known: Answers, due: string) => string>> = {
  pay: ({ pay }, due) => pay + due,
  bounce: () => 'ask=bounced',
  notYet: (_known, due) => `ask=not_yet${due}`,
  pause: () => 'ask=paused',
};

export function answersToDue(event: string, payload: Doc): readonly DueAnswer[] {
  const ref = dueRefOf(event, payload);
  if (!ref) return [];
  const daysLeft = roundedOrNull(payload.daysLeft) ?? (event === 'chek.overdue' ? -1 : 0);
  const known = memberOf(answers, ref.kind);
  const buttons = known && daysLeft < 0 ? known.whenLate : (['pay', 'snooze'] as const);
  const day = known?.hasMany ? textOf(payload.dueDate) : '';
  const due = day && `&due=${encodeURIComponent(day)}`;
  const paid = (payload.flow === 'in' && known?.received) || (daysLeft < 0 && known?.paid);
  return buttons.map((button) => {
    const label = (button === 'pay' && paid) || labels[button];
    if (button === 'snooze') return { button, label };
    const route = known && known.page(encodeURIComponent(ref.id)) + orders[button](known, due);
    return { button, label, route: route ?? textOf(payload.route) };
  });
}
