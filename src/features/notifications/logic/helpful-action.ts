// Why a step is suggested, as the server explains it.

import type { Explanation } from '#core/model/explanation.ts';
import { docOf, listIn, textOf } from '#core/model/json.ts';
import type { Texts } from '#core/model/language.ts';
import type { NotificationRecord } from '#core/model/records/notification.ts';

const tones = { critical: 'risk', useful: 'watch' } as const;

/** @param read how texts of the server are written here */
export function explainAction(
  { payload }: NotificationRecord,
  text: string,
  t: Texts,
  read: (text: string) => string,
): Explanation {
  const { overview } = docOf(payload.signal);
  const lines = listIn(overview).map(textOf).filter(Boolean);
  const rows = [
    { label: t('دلیل', 'Reason', 'السبب'), value: read(textOf(payload.reason)) },
    { label: t('نگاه کلی', 'Overview', 'نظرة عامة'), value: read(lines.join('\n')) },
  ];
  const kind = textOf(payload.class);
  return {
    text,
    tone: kind === 'critical' || kind === 'useful' ? tones[kind] : 'neutral',
    rows: rows.filter(({ value }) => value),
  };
}
