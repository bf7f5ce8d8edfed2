// Toman or rial: the unit in which every amount will be shown.
import { useSetAtom } from 'jotai';
import { useState } from 'react';
import { Button } from 'react-aria-components/Button';
import { rialCurrencyId, tomanCurrencyId } from '#core/model/money.ts';
import { words } from '#core/model/words.ts';
import { pendingCurrencyProvider } from '#core/money/index.ts';
import { useTexts } from '#core/state/language.ts';
import { Icon } from '#core/ui/icons/icon.tsx';
import { useAccentTone } from '#core/ui/theme/accent-tone.tsx';
import { reducesMotion, tick } from '#core/ui/theme/motion.ts';
import { tintOf } from '#core/ui/theme/palette.ts';
import { currencyConfirmedProvider } from '../store/asked.ts';
import { choiceShownMs, StepPage, type StepProps } from './step-page.tsx';

/**
 * Asks for the unit of money and writes the answer to two shared atoms, the pending currency and
 * the mark that the question was dealt with. A tap on a tile and the primary button both run
 * through choose, which shows the choice for a moment, stores it and moves on. The later button
 * sets the mark alone. The tiles hold no state; they draw what the step tells them.
 */
export function CurrencyStep({ onNext }: StepProps) {
  const t = useTexts();
  const setPending = useSetAtom(pendingCurrencyProvider);
  const setConfirmed = useSetAtom(currencyConfirmedProvider);
  // Stays undefined until the person answers, apart from selected, so that the highlighted toman
  // tile is not taken for an answer.
  const [chosen, setChosen] = useState<string>();
  // With nothing tapped this is toman, and pressing next then stores toman as a real choice.
  const selected = chosen ?? tomanCurrencyId;
  const choose = async (id: string) => {
    // Ignores taps during the pause below; otherwise a second one would start another wait and
    // call onNext again. The later button is taken away for the same time.
    if (chosen) return;
    setChosen(id);
    // Leaves the new highlight on screen before the page changes. With reduced motion there is no
    // wait.
    if (!reducesMotion()) await new Promise((resolve) => setTimeout(resolve, choiceShownMs));
    // Both atoms are written before onNext, so what comes next already finds the chosen unit.
    setPending(id);
    setConfirmed(true);
    onNext();
  };
  // Leaves the pending currency as it was, unlike pressing next, which would write toman.
  const later = () => {
    setConfirmed(true);
    onNext();
  };
  // Both examples are the same lunch, at ten rials to the toman: 250,000 tomans are 2,500,000
  // rials. The figures are written out in three languages, so they have to be changed together.
  const units = [
    {
      id: tomanCurrencyId,
      name: t('تومان', 'Toman', 'تومان'),
      example: t('مثلاً ناهار: ۲۵۰٬۰۰۰ تومان', 'e.g. lunch: 250,000 Toman', 'مثلًا الغداء: ٢٥٠٬٠٠٠ تومان'),
    },
    {
      id: rialCurrencyId,
      name: t('ریال', 'Rial', 'ريال'),
      example: t('مثلاً ناهار: ۲٬۵۰۰٬۰۰۰ ریال', 'e.g. lunch: 2,500,000 Rial', 'مثلًا الغداء: ٢٬٥٠٠٬٠٠٠ ريال'),
    },
  ];
  return (
    <StepPage
      body={t(
        'تومان پیش‌فرضه؛ بعداً هم عوض می‌شه.',
        'Toman is the default; change it anytime.',
        'التومان هو الافتراضي؛ غيّره متى شئت.',
      )}
      icon="savings"
      scene={{ name: 'savingsJar', share: 0.28 }}
      primary={{ label: t(...words.next), onPress: () => void choose(selected) }}
      secondary={chosen ? undefined : { label: t(...words.later), onPress: later }}
      title={t('با تومان حساب می‌کنی یا ریال؟', 'Do you count in tomans or rials?', 'هل تحسب بالتومان أم الريال؟')}
    >
      <div className="grid grid-cols-2 gap-12">
        {units.map(({ id, name, example }) => (
          <CurrencyChoiceTile
            example={example}
            key={id}
            name={name}
            onPress={() => void choose(id)}
            selected={id === selected}
          />
        ))}
      </div>
    </StepPage>
  );
}

interface CurrencyChoiceTileProps {
  name: string;
  example: string;
  selected: boolean;
  onPress: () => void;
}

function CurrencyChoiceTile({ name, example, selected, onPress }: CurrencyChoiceTileProps) {
  // Takes for granted that an accent tone is provided above the tile; the colours below are read
  // from it without a check.
  const tone = useAccentTone()!;
  return (
    <Button
      aria-pressed={selected}
      className={`flex flex-col items-center gap-8 rounded-24 border-[1.5px] px-12 py-22 text-center transition-[background,color,scale] duration-220 ease-overshoot ${selected ? 'scale-104' : ''}`}
      onPress={() => {
        tick();
        onPress();
      }}
      style={{
        background: selected ? tone.content : tintOf(tone.content),
        borderColor: tintOf(tone.content, 35),
        color: selected ? tone.onContent : tone.content,
      }}
    >
      <Icon name={selected ? 'check_circle' : 'payments'} size={28} />
      <span className="text-title font-black">{name}</span>
      <span className="text-caption opacity-80">{example}</span>
    </Button>
  );
}
