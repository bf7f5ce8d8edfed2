// A question whose answer would make advice more exact. It is told once, and every page that plans with it knows it.
import { useAtom } from 'jotai';
import { useState } from 'react';
import { type FactValue, saveFact, skippedFactsProvider } from '#core/live/facts.ts';
import type { Need } from '#core/model/assistant-advice.ts';
import { factKindOf, factNumber } from '#core/model/fact-kinds.ts';
import { useServerText } from '#core/money/index.ts';
import { TomanField } from '#core/money/toman-field.tsx';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AmountField } from '#core/ui/fields/amount-field.tsx';
import { ChoiceChip } from '#core/ui/fields/choice-chip.tsx';
import { showToast } from '#core/ui/messages/toast.tsx';

/**
 * Asks for one fact with the input its type calls for, and saves what is told. Typed values and
 * choices of several options wait in local state for the save button, while yes, no and a single
 * choice are saved by the press itself. Both ways end in the same helper, which calls onTold only
 * after saveFact reported success, so the caller can count on the fact being kept. Skipping saves
 * no fact and adds the key to a shared set instead.
 */
export function NeedCard({ need, onTold }: { need: Need; onTold: () => void }) {
  const t = useTexts();
  const read = useServerText();
  const [skipped, setSkipped] = useAtom(skippedFactsProvider);
  const [typed, setTyped] = useState('');
  const [picked, setPicked] = useState<readonly string[]>([]);
  const [isBusy, setBusy] = useState(false);
  const { key, question, type, options } = need;
  // The kind behind the key decides whether several options may hold at once, not the need itself.
  // An unknown key takes a single one.
  const isMany = factKindOf(key)?.isMany ?? false;
  const isTyped = type === 'number' || type === 'money';
  // A null keeps the save button disabled. Without a pick the value is null and not an empty list,
  // so an empty choice cannot be saved.
  const value = isTyped ? factNumber(key, typed) : picked.length > 0 ? picked : null;
  // After a failure the typed text and the picks are still there, so the person can press again
  // without entering them anew.
  const tell = async (told: FactValue) => {
    setBusy(true);
    const isKept = await saveFact(key, told);
    setBusy(false);
    if (isKept) onTold();
    else {
      showToast({
        kind: 'danger',
        title: t('ذخیره نشد؛ دوباره امتحان کن', 'Couldn’t save — try again', 'لم يُحفظ؛ حاول مجددًا'),
      });
    }
  };
  const press = (option: string) => {
    // The chips are not disabled during a save, so a press is dropped here; it would otherwise
    // start a second save or change the picks under the first.
    if (isBusy) return;
    // A single choice never enters the picks, so its chip does not turn selected. With several, a
    // press toggles: from a and b, pressing a leaves b, and pressing c gives a, b, c.
    if (!isMany) void tell(option);
    else setPicked(picked.includes(option) ? picked.filter((held) => held !== option) : [...picked, option]);
  };
  const field = { value: typed, onChanged: setTyped };
  return (
    <div className="flex flex-col gap-12 rounded-16 bg-primary-soft p-14">
      <p className="text-body leading-[1.6] font-semibold">
        {t(
          `برای دقیق‌تر شدن: ${read(question)}`,
          `To be more precise: ${read(question)}`,
          `لمزيد من الدقة: ${read(question)}`,
        )}
      </p>
      {type === 'number' && <AmountField decimal {...field} />}
      {type === 'money' && <TomanField {...field} />}
      {type === 'bool' && (
        <div className="flex gap-8">
          <ChoiceChip label={t('آره', 'Yes', 'نعم')} onPress={() => !isBusy && void tell(true)} selected={false} />
          <ChoiceChip label={t('نه', 'No', 'لا')} onPress={() => !isBusy && void tell(false)} selected={false} />
        </div>
      )}
      {type === 'choice' && (
        <div className="flex flex-wrap gap-8">
          {options.map((option) => (
            <ChoiceChip
              key={option}
              label={read(option)}
              onPress={() => press(option)}
              selected={picked.includes(option)}
            />
          ))}
        </div>
      )}
      <div className="flex items-center justify-between gap-8">
        {(isTyped || isMany) && (
          <AppButton
            disabled={value === null}
            label={t('ثبت و دوباره بپرس', 'Save and ask again', 'احفظ واسأل مجددًا')}
            loading={isBusy}
            onPress={() => value !== null && void tell(value)}
            size="sm"
          />
        )}
        <AppButton
          disabled={isBusy}
          label={t('رد کن', 'Skip', 'تخطَّ')}
          onPress={() => void setSkipped(new Set([...skipped, key]))}
          size="sm"
          variant="ghost"
        />
      </div>
    </div>
  );
}
