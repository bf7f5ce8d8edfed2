// The steps of the income tax: from one amount to the next it is taxed at one rate.
import { useState } from 'react';
import { newId } from '#core/model/ids.ts';
import type { TextTriple } from '#core/model/language.ts';
import { amountText, readAmount, tomanCurrencyId } from '#core/model/money.ts';
import type { TaxBracket, WagePolicy } from '#core/model/records/wage-policy.ts';
import { bracketProblem, shareLimit } from '#core/model/wage-limits.ts';
import { MoneyField } from '#core/money/money-field.tsx';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { IconActionButton } from '#core/ui/buttons/icon-label-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { PartHeading } from '#core/ui/pages/headings.tsx';
import { NumberField, type OwnFieldProps } from '../../../common/index.ts';

/**
 * Serves as the heading of the section and as the answer of bracketsMissing, so a complaint names
 * the part just as the page does.
 */
const name: TextTriple = ['پلکان مالیات', 'Tax brackets', 'شرائح الضريبة'];

/**
 * Returns the name of this part when at least one bracket has a problem, otherwise undefined. An
 * empty list has no problem, so a policy without brackets passes.
 */
export const bracketsMissing = ({ taxBrackets }: WagePolicy) => (taxBrackets.some(bracketProblem) ? name : undefined);

/**
 * The brackets themselves live in the record and are changed through the callback; the component
 * keeps only a list of keys beside them. The two lists go by place, so keys[2] belongs to
 * taxBrackets[2], and whatever adds, removes or moves a bracket must do the same to its key.
 */
export function TaxBracketsField({ record: { taxBrackets }, change }: OwnFieldProps<WagePolicy>) {
  const t = useTexts();
  // What was typed in a row stays with it when one above it goes.
  const [keys, setKeys] = useState(() => taxBrackets.map(newId));
  const set = (brackets: readonly TaxBracket[]) => change({ taxBrackets: brackets });
  const add = () => {
    setKeys([...keys, newId()]);
    // A new bracket starts at 0 with no upper limit and a rate of 0. It goes to the end, as its
    // key does.
    set([...taxBrackets, { lower: 0, upper: null, rate: 0 }]);
  };
  // Both lists lose the same place. With keys a, b, c, removing place 1 leaves a, c, so the third
  // card keeps its key and what was typed in it. With the place as key, that card would take over
  // the inputs of the deleted one.
  const remove = (place: number) => {
    setKeys(keys.toSpliced(place, 1));
    set(taxBrackets.toSpliced(place, 1));
  };
  return (
    <section className="flex flex-col gap-14">
      <PartHeading>{t(...name)}</PartHeading>
      {taxBrackets.map((bracket, place) => (
        <BracketCard
          bracket={bracket}
          isLast={place === taxBrackets.length - 1}
          key={keys[place]}
          onChanged={(part) => set(taxBrackets.with(place, { ...bracket, ...part }))}
          onRemove={() => remove(place)}
        />
      ))}
      <AppButton icon="add" label={t('افزودن پله', 'Add a bracket', 'إضافة شريحة')} onPress={add} variant="ghost" />
    </section>
  );
}

interface BracketCardProps {
  bracket: TaxBracket;
  isLast: boolean;
  /**
   * Takes just the fields that changed. The parent lays them over the old bracket and makes a new
   * array, so typing a rate leaves both amounts alone and the old list is not altered.
   */
  onChanged: (part: Partial<TaxBracket>) => void;
  onRemove: () => void;
}

/**
 * Being last changes one label only, from "To" to "And above"; the values and checks stay the
 * same. An emptied upper amount is stored as null, which means no limit, and null is shown as an
 * empty field again. A lower amount of 0 is also shown as empty. An emptied rate becomes NaN and
 * not 0, so it is not mistaken for a rate of zero that someone entered.
 */
function BracketCard({ bracket, isLast, onChanged, onRemove }: BracketCardProps) {
  const t = useTexts();
  const { lower, upper, rate } = bracket;
  const rateProblem = shareLimit(rate);
  // The rate is checked first, and its message stands at its own field. The bracket as a whole is
  // judged only when the rate is in order, so a card shows one message at a time.
  const problem = rateProblem ? undefined : bracketProblem(bracket);
  return (
    <AppCard padding="flex flex-col gap-12 p-14" raised={false}>
      <div className="grid grid-cols-[repeat(auto-fit,minmax(min(11rem,100%),1fr))] gap-12">
        <MoneyField
          currencyId={tomanCurrencyId}
          label={t('از', 'From', 'من')}
          onChanged={(text) => onChanged({ lower: readAmount(text) })}
          value={lower ? amountText(lower) : ''}
        />
        <MoneyField
          currencyId={tomanCurrencyId}
          label={isLast ? t('به بالا', 'And above', 'فما فوق') : t('تا', 'To', 'إلى')}
          onChanged={(text) => onChanged({ upper: text === '' ? null : readAmount(text) })}
          placeholder={t('بدون سقف', 'No limit', 'بلا حد')}
          value={upper === null ? '' : amountText(upper)}
        />
      </div>
      {problem && <p className="text-caption text-danger">{t(...problem)}</p>}
      <div className="flex items-start gap-12">
        <div className="grow">
          <NumberField
            decimal
            errorText={rateProblem && t(...rateProblem)}
            label={t('نرخ', 'Rate', 'النسبة')}
            onChanged={(typed) => onChanged({ rate: typed ?? Number.NaN })}
            value={rate}
          />
        </div>
        <IconActionButton
          icon="delete_outline"
          label={t('حذف پله', 'Delete the bracket', 'حذف الشريحة')}
          onPress={onRemove}
        />
      </div>
    </AppCard>
  );
}
