// The cheques on home that are late or due within a week.
import { useAtomValue } from 'jotai';
import { Button } from 'react-aria-components/Button';
import { permissionSetProvider } from '#core/auth/index.ts';
import { chequeName, isChequeReceived } from '#core/model/cheques.ts';
import { rialCurrencyId } from '#core/model/money.ts';
import type { Chek } from '#core/model/records/chek.ts';
import { Amount, useMoney } from '#core/money/index.ts';
import { type HomeCardProps, pushRoute } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { CardOptionsButton } from '#core/ui/cards/card-options-button.tsx';
import { EmptyCardRow } from '#core/ui/cards/empty-card-row.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { SkeletonBar } from '#core/ui/messages/loading-skeleton.tsx';
import { useColors } from '#core/ui/theme/accent-tone.tsx';
import { chequesDueSoonProvider, isChequeAskedProvider } from '../store/cheques.ts';
import { ChequeDaysLeft } from './cheque-marks.tsx';
import { settleOverdueCheque } from './open-cheque.tsx';
import { chequeTone, sideText, whatHappenedText } from './texts.ts';

/**
 * Puts the cheques that need attention on home as a placeholder, a single row or a card with a few
 * lines, depending on what has been loaded. Pressing the card or the empty row opens the list of
 * cheques, while pressing a line opens that cheque. Where a cheque is asked about and the user may
 * change it, its line has a second button that leads straight to settling it.
 */
const openPage = () => void pushRoute('/app/chek');
/**
 * Limits the lines, not the count in the heading: with 5 cheques it says 5 items above 3 lines.
 * The first ones are taken in the order the provider gives them.
 */
const mostRows = 3;

/**
 * Takes the list as it comes from the provider and neither filters nor sorts it.
 */
export function ChequesHomeCard({ openOptions }: HomeCardProps) {
  const t = useTexts();
  const cheques = useAtomValue(chequesDueSoonProvider);
  // No list yet is not the same as an empty one, so loading shows a bar instead of claiming that
  // nothing is due. The check must come before `length` is read.
  if (!cheques) return <SkeletonBar height={110} radius={16} />;
  const count = cheques.length;
  // Also given to the options button, so the menu goes by the same name as the card.
  const title = t('چک‌های پیشِ‌رو', 'Upcoming cheques', 'الشيكات القادمة');
  // An empty list gets a plain row, which keeps the danger look for when there is something to
  // show.
  if (count === 0) {
    return (
      <EmptyCardRow
        icon="receipt_long"
        onPress={openPage}
        text={t('چکی در هفته‌ی پیشِ‌رو نیست', 'No cheques in the coming week', 'لا شيكات في الأسبوع القادم')}
      />
    );
  }
  return (
    <AppCard onPress={openPage} variant="danger">
      <div className="flex flex-col gap-12">
        <header className="flex flex-wrap items-center gap-8 text-body font-bold">
          <Icon className="text-danger" name="receipt_long" size={18} />
          <h2 className="whole-words basis-[6rem]">{title}</h2>
          <span className="text-danger">
            {t(`${count} مورد`, count === 1 ? '1 item' : `${count} items`, `${count} عناصر`)}
          </span>
          <span className="-my-8 flex">
            <CardOptionsButton onPress={openOptions} title={title} />
          </span>
        </header>
        {cheques.slice(0, mostRows).map((cheque) => (
          <ChequeLine cheque={cheque} key={cheque.id} />
        ))}
      </div>
    </AppCard>
  );
}

/**
 * The two buttons stand side by side in a column, because a button must not contain another; the
 * question thus has a press of its own. The dot takes its colour from the cheque's state today. A
 * cheque without a name is called by its side, and a received one has its amount formatted as
 * signed.
 */
function ChequeLine({ cheque }: { cheque: Chek }) {
  const t = useTexts();
  const money = useMoney();
  const colors = useColors();
  const today = useAtomValue(todayProvider);
  // Read in a statement of its own so that the hook runs on every render. Placed after the `&&`
  // below, it would be skipped for cheques that aren't asked about, and the order of hooks would
  // change.
  const mayAnswer = useAtomValue(permissionSetProvider).allows('chek_update');
  // The same two conditions as in the list's rows, so a cheque offers the question in both places
  // or in neither.
  const isAsked = useAtomValue(isChequeAskedProvider)(cheque) && mayAnswer;
  return (
    <div className="flex flex-col items-start gap-6">
      <Button
        className="flex w-full flex-wrap items-center gap-x-8 gap-y-2 text-start text-body"
        onPress={() => void pushRoute(`/app/chek/${encodeURIComponent(cheque.id)}`)}
      >
        <span className="size-7 shrink-0 rounded-full" style={{ background: colors[chequeTone(cheque, today)] }} />
        <span className="line-clamp-2 whole-words basis-[5rem] font-bold">
          {chequeName(cheque) || sideText(t, cheque)}
        </span>
        <Amount
          className="font-bold"
          text={money.own(cheque.mablagh, cheque.currencyId || rialCurrencyId, { signed: isChequeReceived(cheque) })}
        />
        <ChequeDaysLeft cheque={cheque} />
      </Button>
      {isAsked && (
        <Button
          className="flex items-center gap-4 rounded-full bg-warning-soft px-10 py-6 text-label-medium font-bold text-warning"
          onPress={() => void settleOverdueCheque(cheque)}
        >
          <Icon name="help_outline" size={14} />
          {whatHappenedText(t)}
        </Button>
      )}
    </div>
  );
}
