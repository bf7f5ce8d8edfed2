// The pulse as a widget of the phone shows it.
import { spendingAnswer } from '#core/model/advice/may-spend.ts';
import type { BiteTone, GlanceTone } from '#core/model/enums.ts';
import type { TextTriple } from '#core/model/language.ts';
import { moneyProvider } from '#core/money/index.ts';
import type { GlanceOf } from '#core/navigation/index.ts';
import { textsProvider } from '#core/state/language.ts';
import { wordingProvider } from '#features/reports/index.ts';
import { dayAllowanceProvider } from '../store/allowance.ts';
import { pulseProvider } from '../store/pulse.ts';

interface Level {
  readonly name: TextTriple;
  readonly emoji: string;
  readonly tone: GlanceTone;
}

/**
 * `watch` and `neutral` share one tone on the widget, so only the name and the emoji tell them
 * apart.
 */
const levels: Readonly<Record<BiteTone, Level>> = {
  ok: { name: ['خوب', 'Good', 'جيد'], emoji: '🙂', tone: 'good' },
  watch: { name: ['مراقب', 'Watch', 'انتبه'], emoji: '😐', tone: 'neutral' },
  risk: { name: ['خطر', 'Risk', 'خطر'], emoji: '😟', tone: 'bad' },
  neutral: { name: ['آرام', 'Calm', 'هادئ'], emoji: '🤍', tone: 'neutral' },
};

/**
 * An empty pulse is handed on just as the provider holds it, so the caller can still tell null
 * from undefined.
 */
export const pulseGlance: GlanceOf = (get) => {
  const pulse = get(pulseProvider);
  if (!pulse) return pulse;
  const [t, wording, allowance] = [get(textsProvider), get(wordingProvider), get(dayAllowanceProvider)];
  const { month, day } = spendingAnswer(pulse, wording);
  const { name, emoji, tone } = levels[month.tone];
  // The row and the footer speak of the month, the hero of today. With a month that is `ok` and a
  // day at `risk`, the row says Good while the hero is `bad`; without a verdict on the day the
  // hero takes the month's tone. Without an allowance there is no hero at all.
  return {
    title: t('نبض', 'Pulse', 'النبض'),
    ...(allowance && {
      hero: {
        label: t('امروز می‌تونی خرج کنی', 'Safe to spend today', 'يمكنك إنفاقه اليوم'),
        value: get(moneyProvider).ofRials(allowance.rials),
        tone: levels[(day ?? month).tone].tone,
      },
    }),
    rows: [{ label: t(...name), value: emoji, tone }],
    footer: month.text,
    section: 'home',
  };
};
