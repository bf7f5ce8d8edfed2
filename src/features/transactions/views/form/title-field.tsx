// The title of a transaction. While a new one is typed, earlier titles that begin so are offered with what went with them.
import { useAtomValue } from 'jotai';
import { type RefObject, useState } from 'react';
import { Button } from 'react-aria-components/Button';
import type { HistoryItem } from '#core/model/filing/history.ts';
import { readAmount } from '#core/model/money.ts';
import { words } from '#core/model/words.ts';
import { currencyRatesProvider, useMoney } from '#core/money/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { categoriesByIdProvider } from '#features/categories/index.ts';
import { type TitleCompletion, titleCompletionsFor } from '../../logic/suggest/title-completions.ts';
import { suggestEngineProvider } from '../../store/suggest-engine.ts';
import { layBelow } from './lay-below.ts';

export interface TitleFieldProps {
  value: string;
  /**
   * Called for typing. Picking an offered title goes through onCompleted instead, which brings the
   * category and amounts along.
   */
  onChanged: (title: string) => void;
  autofocus: boolean;
  /** Offers earlier titles of this type of transaction; nothing without it. */
  completeFor?: string;
  /** The currency in which amounts are entered. */
  currencyId: string;
  /** Stays in reach while titles are offered. */
  nextField: RefObject<HTMLElement | null>;
  onCompleted: (completion: TitleCompletion) => void;
}

export function TitleField(props: TitleFieldProps) {
  const { value, onChanged, autofocus, completeFor, currencyId, nextField, onCompleted } = props;
  const t = useTexts();
  // True while the focus is anywhere inside the wrapper, the offered titles included. A blur
  // towards one of them keeps it true; otherwise the list would vanish under the press before it
  // could be picked.
  const [focused, setFocused] = useState(false);
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: it only watches where the focus is
    <div
      className="relative"
      onBlur={({ currentTarget, relatedTarget }) => setFocused(currentTarget.contains(relatedTarget))}
      onFocus={() => setFocused(true)}
    >
      <AppTextField
        autofocus={autofocus}
        hint={t('مثلاً تاکسی، نان، اینترنت', 'e.g. taxi, bread, internet', 'مثلًا تاكسي، خبز، إنترنت')}
        label={t(...words.title)}
        onChanged={onChanged}
        value={value}
      />
      {focused && completeFor && (
        <TitleCompletionList
          currencyId={currencyId}
          kind={completeFor}
          nextField={nextField}
          onPick={(completion) => {
            // Closes the list by hand, since the focus can still be inside the wrapper after a
            // pick and then no blur would do it.
            setFocused(false);
            onCompleted(completion);
          }}
          typed={value}
        />
      )}
    </div>
  );
}

interface TitleCompletionListProps extends Pick<TitleFieldProps, 'currencyId' | 'nextField'> {
  typed: string;
  /**
   * The transaction type handed in as completeFor; only earlier titles of this type are wanted.
   */
  kind: string;
  onPick: (completion: TitleCompletion) => void;
}

function TitleCompletionList({ typed, kind, currencyId, nextField, onPick }: TitleCompletionListProps) {
  const engine = useAtomValue(suggestEngineProvider);
  const rates = useAtomValue(currencyRatesProvider);
  // Brings an earlier amount into the currency of the form, so that amounts of different
  // currencies can be compared. A transaction without a currency counts as already being in it. If
  // there is no rate the amount becomes 0, which the detail line below leaves out as unknown.
  const amountOf = ({ transaction }: HistoryItem) =>
    Math.round(rates.convert(readAmount(transaction.mablagh), transaction.currencyId ?? currencyId, currencyId) ?? 0);
  const completions = titleCompletionsFor(engine, typed, kind, amountOf);
  // Nothing to offer means no list at all. layBelow also relies on this: it measures the first
  // child and would fail on an empty frame.
  if (completions.length === 0) return null;
  // The ref hands the frame to layBelow, which sets its top, and returns the function that ends
  // its observer; React calls that when the frame goes. As the ref is a new function on each
  // render, the place is also measured again when other titles appear.
  return (
    <div
      className="absolute inset-x-0 z-10 overflow-hidden rounded-12 border border-border bg-surface shadow-raised"
      ref={(list) => (list && nextField.current ? layBelow(list, nextField.current) : undefined)}
    >
      {completions.map((completion) => (
        <Button
          className="flex w-full items-center gap-8 px-12 py-9 text-start data-pressed:bg-surface-muted"
          id={`tx-title-completion-${completion.title}`}
          key={completion.title}
          onPress={() => onPick(completion)}
        >
          <Icon className="text-text-muted" name="history" size={16} />
          <span className="line-clamp-2 min-w-0 grow text-body font-medium">{completion.title}</span>
          <CompletionDetail completion={completion} currencyId={currencyId} />
        </Button>
      ))}
    </div>
  );
}

function CompletionDetail({ completion, currencyId }: { completion: TitleCompletion; currencyId: string }) {
  const t = useTexts();
  const categoriesById = useAtomValue(categoriesByIdProvider);
  const money = useMoney();
  const { categoryId, smallestAmount, largestAmount } = completion;
  // Zero stands for an amount that is not known and is dropped, so it never shows as the lower end
  // of a range.
  const known = [smallestAmount, largestAmount].filter((amount) => amount > 0);
  // The Set works on the finished texts: 5000 and 5000 show one amount, 5000 and 8000 a range.
  // Without known amounts the result is an empty string, and the separating dot goes too.
  const amounts = [...new Set(known.map((amount) => money.own(amount, currencyId)))].join(t(' تا ', ' – ', ' إلى '));
  // A category that is no longer there gives no name, and the amounts then stand alone.
  const category = categoriesById.get(categoryId ?? '')?.name;
  return (
    <span className="line-clamp-2 max-w-[50%] text-caption text-text-secondary">
      <bdi>{category}</bdi>
      {category && amounts && ' · '}
      {amounts}
    </span>
  );
}
