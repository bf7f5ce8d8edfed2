// How the household stands today, whatever period is told: its wealth, and what each part of it has to say.
import { atom, type Getter, useAtomValue } from 'jotai';
import type { Explanation } from '#core/model/explanation.ts';
import type { TextTriple } from '#core/model/language.ts';
import { wealthProvider } from '#core/money/advice.ts';
import { type ExplanationStep, type PlacedCard, registeredFeatures } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { openGoalsProvider } from '#features/goals/index.ts';
import { NetWorthCard } from '../details/net-worth-card.tsx';
import { ExplainedCard } from './explained-card.tsx';
import { Section } from './section.tsx';

/**
 * The three amounts are tested one by one rather than as a sum: assets of 5 against debts of 5
 * come to nothing, yet the section still appears. It stays away only when all three are 0 or no
 * wealth is known.
 */
export function WealthSection() {
  const t = useTexts();
  const worth = useAtomValue(wealthProvider);
  if (!worth || (worth.cash === 0 && worth.assets === 0 && worth.debts === 0)) return null;
  return (
    <Section title={t('ثروتِ امروزِ تو', 'Your wealth today', 'ثروتك اليوم')}>
      <NetWorthCard />
    </Section>
  );
}

/**
 * One explanation ready to be shown as a card. `key` is unique only within the list of one part,
 * which is where React needs it.
 */
interface Told {
  readonly key: string;
  /** Of what it tells, where there are several. */
  readonly name: string | undefined;
  readonly explanation: Explanation;
  readonly step: ExplanationStep | undefined;
}

/**
 * One question to a home card: the config to ask it with, and a name to tell several answers
 * apart.
 */
interface TellingCard extends Pick<PlacedCard, 'config'> {
  readonly name?: string;
}

/** What home's card of that kind says about itself. */
const toldBy = (key: string, cardsIn: (get: Getter) => readonly TellingCard[] = () => [{ config: {} }]) =>
  atom((get): readonly Told[] => {
    // Looked up when the atom is read, not when this module loads, so the features need not be
    // registered by then. The first card with the key counts; without one the list is empty.
    const card = registeredFeatures()
      .flatMap(({ homeCards }) => homeCards ?? [])
      .find((found) => found.key === key);
    return cardsIn(get).flatMap(({ name, config }, index): Told[] => {
      const placed = { id: `story-${index}`, key, size: 'small', config } as const;
      // The card reads through this atom's own `get`, so a change in what it read works out the
      // explanation anew.
      const explanation = card?.explanation?.(get, placed);
      return explanation ? [{ key: placed.id, name, explanation, step: card?.explanationStep?.(get, placed) }] : [];
    });
  });

/**
 * Built once, outside the components, since `useAtomValue` needs the same atoms on each render.
 * Two open goals give `story-0` and `story-1`, each under its `onvan`; the other parts ask once,
 * with an empty config and no name.
 */
const parts = [
  { title: ['آزادی از قسط', 'Freedom from installments', 'التحرر من الأقساط'], told: toldBy('aghsat') },
  {
    title: ['هدف‌ها', 'Goals', 'الأهداف'],
    told: toldBy('hadaf', (get) =>
      get(openGoalsProvider).map(({ id, onvan }) => ({ name: onvan, config: { hadafId: id } })),
    ),
  },
  { title: ['بودجه‌ها', 'Budgets', 'الميزانيات'], told: toldBy('budget') },
  { title: ['دارایی', 'Assets', 'الأصول'], told: toldBy('portfolio') },
] as const satisfies readonly PartProps[];

interface PartProps {
  title: TextTriple;
  told: ReturnType<typeof toldBy>;
}

/**
 * Keyed by the English title, which therefore has to differ between the parts.
 */
export const PartsOfWealth = () => parts.map((part) => <Part key={part.title[1]} {...part} />);

/**
 * A part with nothing to tell leaves out its heading as well.
 */
function Part({ title, told }: PartProps) {
  const t = useTexts();
  const all = useAtomValue(told);
  if (all.length === 0) return null;
  return (
    <Section title={t(...title)}>
      <div className="flex flex-col gap-8">
        {all.map(({ key, name, explanation, step }) => (
          <ExplainedCard explanation={explanation} key={key} step={step} title={name} />
        ))}
      </div>
    </Section>
  );
}
