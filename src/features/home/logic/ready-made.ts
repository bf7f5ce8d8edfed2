// Four layouts to begin with instead of arranging home card by card.
import { HomeLayoutPreset } from '#core/model/enums.ts';
import type { TextTriple } from '#core/model/language.ts';
import type { PlacedCard } from '#core/navigation/home-card.ts';
import { allKeys, type Situation, spelledOut, usualCard } from './arrangement.ts';
import type { HomeLayout } from './layout.ts';

/**
 * Every text is a triple in the order Persian, English, Arabic.
 */
interface ReadyMade {
  readonly title: TextTriple;
  readonly description: TextTriple;
  /** The kinds of its cards, from the top. */
  readonly keys: readonly string[];
}

/**
 * All four layouts spread this list first, so a change here moves or adds cards in each of them.
 */
const top = ['varnu_stories', 'ticker', 'balance', 'accounts'];

/**
 * The order of the keys is the order on the screen, since stored cards are not sorted by the
 * catalogue. Keys are plain strings: one without a matching kind compiles and is silently left
 * out.
 */
export const readyMade: Readonly<Record<HomeLayoutPreset, ReadyMade>> = {
  simple: {
    title: ['ساده', 'Simple', 'بسيط'],
    description: [
      'موجودی، حساب‌ها، پیامک بانکی و تراکنش‌های اخیر؛ بدون شلوغی.',
      'Balance, accounts, bank SMS, and recent transactions; no clutter.',
      'الرصيد والحسابات ورسائل البنك وأحدث المعاملات؛ بلا ازدحام.',
    ],
    keys: [...top, 'sms', 'transactions'],
  },
  standard: {
    title: ['استاندارد', 'Standard', 'قياسي'],
    description: [
      'دسترسی سریع و سررسیدهای پیش‌رو هم اضافه می‌شود.',
      'Adds quick access and upcoming reminders.',
      'يضيف الوصول السريع والاستحقاقات القادمة.',
    ],
    keys: [...top, 'quick_access', 'sms', 'due_soon', 'transactions'],
  },
  advanced: {
    title: ['پیشرفته', 'Advanced', 'متقدم'],
    description: [
      'نبض مالی، چک‌ها و گزارش دسته‌ها هم اضافه می‌شود.',
      'Adds the financial pulse, cheques, and category reports.',
      'يضيف النبض المالي والشيكات وتقارير الفئات.',
    ],
    keys: [...top, 'quick_access', 'sms', 'chek_due', 'due_soon', 'category_report', 'pulse', 'transactions'],
  },
  pro: {
    title: ['حرفه‌ای', 'Pro', 'احترافي'],
    description: [
      'همه‌چیز روی خانه: دارایی‌ها، هدف‌ها و دسته‌های زیر نظر.',
      'Everything on your home: assets, goals, and watched categories.',
      'كل شيء على الرئيسية: الأصول والأهداف والفئات المراقَبة.',
    ],
    keys: [
      ...top,
      'quick_access',
      'sms',
      'chek_due',
      'due_soon',
      'category_watch',
      'category_report',
      'hadaf',
      'pulse',
      'transactions',
    ],
  },
};

/**
 * Turns the keys into usual cards and lets spelledOut apply the person's permissions. A card that
 * may not be seen moves to the end instead of getting lost: in "simple" without the right to
 * "sms", the cards end with "transactions", "sms".
 */
export function readyMadeLayout(preset: HomeLayoutPreset, situation: Situation): HomeLayout {
  const { keys } = readyMade[preset];
  const cards = keys.flatMap((key) => situation.kinds.find((kind) => kind.key === key) ?? []).map(usualCard);
  // Without these hidden keys, cardsOf would put the other usual cards back in. With isOwn true it
  // also leaves the shortcuts below the accounts, as listed above.
  return spelledOut({ cards, hidden: allKeys.filter((key) => !keys.includes(key)), isOwn: true }, situation);
}

/** Which of them somebody has; the standard one when it is none. */
export function readyMadeOf(cards: readonly PlacedCard[], situation: Situation): HomeLayoutPreset {
  // Only the keys and their order count, so another size or other settings still match, while two
  // swapped cards do not.
  const keysOf = (list: readonly PlacedCard[]) => list.map(({ key }) => key).join();
  // When several presets come out the same because kinds are unknown here, the first in
  // HomeLayoutPreset wins.
  return (
    HomeLayoutPreset.find((preset) => keysOf(readyMadeLayout(preset, situation).cards) === keysOf(cards)) ?? 'standard'
  );
}
