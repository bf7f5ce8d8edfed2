// What seems odd about the transaction, each with a way to put it right. Nothing of it keeps anybody from saving.
import { useAtomValue } from 'jotai';
import { type ReactNode, useDeferredValue, useEffect, useRef } from 'react';
import { dayNumber } from '#core/model/day-number.ts';
import { localizedDigits } from '#core/model/format.ts';
import { amountText, readAmount } from '#core/model/money.ts';
import { words } from '#core/model/words.ts';
import { currencyRatesProvider } from '#core/money/index.ts';
import { now } from '#core/platform/phone.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { trackEvent } from '#core/telemetry/index.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { bankAccountsProvider } from '#features/accounts/index.ts';
import { categoriesByIdProvider, categoriesProvider } from '#features/categories/index.ts';
import {
  chooseCategory,
  newTransactionForm,
  switchType,
  type TransactionForm,
  type TransactionPrefill,
} from '../../logic/form.ts';
import { checkTransactionSanity, type SanityFlag, type SanityKind, sanityText } from '../../logic/sanity.ts';
import { usualCurrencyProvider } from '../../store/money.ts';
import { suggestEngineProvider } from '../../store/suggest-engine.ts';
import { queryOf } from './use-suggestion.ts';

/** Which oddities were shown, and whether the person put them right. */
export function useSanityReport() {
  // Holds each kind that was shown, with true once its button was used. It is a ref because
  // nothing on screen depends on it, so noting something causes no render.
  const fixed = useRef(new Map<SanityKind, boolean>());
  return {
    noteShown(kinds: readonly SanityKind[]) {
      // A kind already noted keeps its value. One that was put right and shows up again must not
      // fall back to false, and repeated calls change nothing.
      for (const kind of kinds) if (!fixed.current.has(kind)) fixed.current.set(kind, false);
    },
    noteFixed(kind: SanityKind) {
      // A kind is reported as accepted once, however often its button is pressed.
      if (fixed.current.get(kind)) return;
      fixed.current.set(kind, true);
      trackEvent('tx_sanity_flag', { kind, accepted: true });
    },
    reportIgnored() {
      // To be called once the transaction is saved. What was put right by hand, without the
      // button, also counts as not accepted here, since only the button calls noteFixed.
      for (const [kind, accepted] of fixed.current) if (!accepted) trackEvent('tx_sanity_flag', { kind, accepted });
    },
  };
}

export interface SanityHintListProps {
  form: TransactionForm;
  currencyId: string;
  source: string;
  /** The transaction that is being edited. */
  ownId: string | undefined;
  /** Whether an unusual amount is worth a question here. */
  asksAmount: boolean;
  /**
   * Owned by the form, so that what was shown is still known when the list is empty and the form
   * is saved.
   */
  report: ReturnType<typeof useSanityReport>;
  onFixed: (form: TransactionForm) => void;
}

/**
 * The kinds that are left out when the caller does not want the amount questioned in this place.
 */
const amountKinds: readonly SanityKind[] = ['extra_zero', 'amount_outlier'];

export function SanityHintList(props: SanityHintListProps) {
  const { form, currencyId, source, ownId, asksAmount, report, onFixed } = props;
  // The check goes through the whole past: it follows the typing, and never holds it up.
  const flags = useSanityFlags({ form: useDeferredValue(form), currencyId, source, ownId }).filter(
    ({ kind }) => asksAmount || !amountKinds.includes(kind),
  );
  // The flags are a new array on each render; joined into a string they compare by content, so
  // flags with the same kinds look unchanged to the effect. Without flags it is an empty string,
  // which the effect skips.
  const kinds = flags.map(({ kind }) => kind).join();
  // The report object is new whenever the form renders, so the effect can run again with the same
  // kinds. noteShown bears that.
  useEffect(() => {
    if (kinds) report.noteShown(kinds.split(',') as SanityKind[]);
  }, [kinds, report]);
  if (flags.length === 0) return null;
  return (
    <div className="flex flex-col gap-6" id="tx-sanity-hints">
      {flags.map((flag) => (
        <SanityHint
          flag={flag}
          form={form}
          key={flag.kind}
          onFixed={(next) => {
            // The fix starts from the current form and not from the deferred one used for the
            // check, so what was typed in between is kept.
            report.noteFixed(flag.kind);
            onFixed(next);
          }}
        />
      ))}
    </div>
  );
}

export interface ProposalHintsProps {
  /** What is about to be recorded without the form. */
  prefill: TransactionPrefill;
  onCategoryChosen: (categoryId: string) => void;
}

/** The same for a transaction that nobody opens: its category can be put right here, the rest is only said. */
export function ProposalHints({ prefill, onCategoryChosen }: ProposalHintsProps) {
  const t = useTexts();
  const categoriesById = useAtomValue(categoriesByIdProvider);
  const usualCurrencyId = useAtomValue(usualCurrencyProvider);
  const form = useDeferredValue(newTransactionForm(new Date(now()), prefill));
  // The defaults replace only undefined. A currency given as null gets past them, so the usual
  // currency is filled in at the call below.
  const { currencyId = null, source = '' } = prefill;
  const flags = useSanityFlags({ form, currencyId: currencyId ?? usualCurrencyId, source, ownId: undefined });
  return flags.map(({ kind, categoryId }) => {
    // A flag without a category, or with one that is not known, finds nothing here. Its line then
    // has the text and no button.
    const usual = categoriesById.get(categoryId ?? '');
    return (
      <HintLine key={kind} text={sanityText(t, kind, form.type, usual?.name)}>
        {usual && (
          <AppButton
            label={t('عوضش کن', 'Switch', 'بدّل')}
            onPress={() => onCategoryChosen(usual.id)}
            size="xs"
            variant="light"
          />
        )}
      </HintLine>
    );
  });
}

/**
 * What the check needs, shared by the list in the form and the hints for a proposal.
 */
type Checked = Pick<SanityHintListProps, 'form' | 'currencyId' | 'source' | 'ownId'>;

function useSanityFlags({ form, currencyId, source, ownId }: Checked): readonly SanityFlag[] {
  const engine = useAtomValue(suggestEngineProvider);
  // What may stand for the person's own accounts in a title: each account's name and, if there is
  // a card, its full number and its last four digits. A card 1111222233334444 adds itself and
  // 4444.
  const ownNames = useAtomValue(bankAccountsProvider).flatMap(({ name, shomareCard }) =>
    shomareCard ? [name, shomareCard, shomareCard.slice(-4)] : [name],
  );
  const categoriesById = useAtomValue(categoriesByIdProvider);
  const query = queryOf(form, currencyId, useAtomValue(currencyRatesProvider));
  // Transfers and amounts of zero or less are not checked. This must stay below the hooks above,
  // since React needs them called in the same order on each render.
  if (form.type === 'enteghal' || query.amount <= 0) return [];
  // Negative for a day to come: with today as day 100, a date on day 102 gives -2.
  const daysAgo = engine.today - dayNumber(form.date);
  const input = { ...query, categoryId: form.categoryId, source, daysAgo };
  // The usual category may be gone.
  return checkTransactionSanity(engine, input, ownNames, ownId).filter(
    ({ categoryId }) => !categoryId || categoriesById.has(categoryId),
  );
}

interface SanityHintProps {
  flag: SanityFlag;
  form: TransactionForm;
  onFixed: (form: TransactionForm) => void;
}

function SanityHint({ flag, form, onFixed }: SanityHintProps): ReactNode {
  const t = useTexts();
  const language = useLanguage();
  const categories = useAtomValue(categoriesProvider);
  const usual = useAtomValue(categoriesByIdProvider).get(flag.categoryId ?? '');
  // For each kind a label and a function that makes the corrected form. The function runs on the
  // press, so a date set to today takes the time of the press. For extra_zero the typed amount is
  // divided by ten: 500000 becomes 50000. A mismatch without a known usual category has no entry.
  const fixes: Partial<Record<SanityKind, readonly [label: string, fix: () => TransactionForm]>> = {
    mismatch: usual && [t('عوضش کن', 'Switch', 'بدّل'), () => chooseCategory(form, usual.id)],
    extra_zero: [
      localizedDigits('÷10', language),
      () => ({ ...form, amountText: amountText(readAmount(form.amountText) / 10) }),
    ],
    type_mismatch:
      form.type === 'hazine'
        ? [t('درآمدش کن', 'Make it income', 'اجعله دخلًا'), () => switchType(form, 'daramad', categories)]
        : [t('هزینه‌اش کن', 'Make it expense', 'اجعله مصروفًا'), () => switchType(form, 'hazine', categories)],
    own_transfer: [
      t('انتقالش کن', 'Make it a transfer', 'اجعله تحويلًا'),
      () => switchType(form, 'enteghal', categories),
    ],
    date_future: [t(...words.today), () => ({ ...form, date: new Date(now()) })],
    date_far_past: [t(...words.today), () => ({ ...form, date: new Date(now()) })],
  };
  // A kind without an entry, such as amount_outlier, is only said and gets no button.
  const fix = fixes[flag.kind];
  return (
    <HintLine id={`tx-sanity-${flag.kind}`} text={sanityText(t, flag.kind, form.type, usual?.name)}>
      {fix && (
        <AppButton
          id={`tx-sanity-fix-${flag.kind}`}
          label={fix[0]}
          onPress={() => onFixed(fix[1]())}
          size="xs"
          variant="light"
        />
      )}
    </HintLine>
  );
}

const HintLine = ({ id, text, children }: { id?: string; text: string; children: ReactNode }) => (
  <div className="flex items-center gap-8 rounded-12 bg-warning-soft py-6 ps-10 pe-6 text-caption" id={id}>
    <Icon className="text-warning" name="lightbulb_outline" size={16} />
    <span className="whole-words">{text}</span>
    {children}
  </div>
);
