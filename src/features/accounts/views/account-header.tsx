// The head of an account's page, in the colour of its card: what it holds, and what can be done with it.
import { useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { AskAssistantButton } from '#core/live/ask-assistant-button.tsx';
import { countedIn } from '#core/model/account-balance.ts';
import { formatPercent } from '#core/model/format.ts';
import { rialCurrencyId } from '#core/model/money.ts';
import type { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { words } from '#core/model/words.ts';
import { Amount, inRialsProvider, KeyFigure, useMoney } from '#core/money/index.ts';
import { goBack, Slot } from '#core/navigation/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { ProgressRing } from '#core/ui/charts/progress-ring.tsx';
import { HeroHeader } from '#core/ui/pages/hero-header.tsx';
import { useColors } from '#core/ui/theme/accent-tone.tsx';
import { withAlpha } from '#core/ui/theme/color.ts';
import { accountColor } from '../logic/account-color.ts';
import { shareOf } from '../logic/balance.ts';
import { detectBank, keeperLabel } from '../logic/banks.ts';
import { cardTail } from '../logic/card-number.ts';
import { accountBalancesProvider, totalBalanceProvider } from '../store/balances.ts';
import { askToDeleteAccount } from './account-actions.tsx';
import { showBalanceCorrectionSheet } from './balance-correction-sheet.tsx';
import { BankLogo } from './bank-logo.tsx';
import { CompletionButton } from './completion-button.tsx';
import { useHeldText } from './held-text.ts';
import { openAccountForm } from './open-account-form.tsx';

/**
 * The right to edit is read once here and handed down, so the completion button beside the name
 * and the edit buttons in Actions appear and vanish together. Holdings gets no permission, because
 * it only shows figures. The accent comes from accountColor, and both children take their
 * foreground colour from useColors().onHero.
 */
export function AccountHeader({ account }: { account: HesabBanki }) {
  const mayEdit = useAtomValue(permissionSetProvider).allows('hesab_banki_update');
  return (
    <HeroHeader
      actions={<AskAssistantButton entityId={account.id} label={account.name} scope="hesab_banki" />}
      accent={accountColor(account)}
      title={
        <span className="flex items-center gap-8">
          <span className="line-clamp-2 min-w-0 text-title font-black whitespace-normal">{account.name}</span>
          {mayEdit && <CompletionButton account={account} />}
        </span>
      }
    >
      <Holdings account={account} />
      <Actions account={account} mayEdit={mayEdit} />
    </HeroHeader>
  );
}

/**
 * Brings together two views of the same money: KeyFigure shows the text from useHeldText, while
 * the worth line and the ring work from the balance, which money.ofRials takes as an amount in
 * rials. Bank mark and keeper line come from the account itself.
 */
function Holdings({ account }: { account: HesabBanki }) {
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  // An account without an entry in the balances map counts as zero, so the share and the rial
  // figure below still get a number.
  const balance = useAtomValue(accountBalancesProvider).get(account.id) ?? 0;
  const total = useAtomValue(totalBalanceProvider);
  // The share is a fraction, not a percentage: 0.25 goes to the ring as it is, and is multiplied
  // by 100 before formatPercent writes it as 25 percent.
  const share = shareOf(balance, total);
  // Compared with rialCurrencyId below: for an account counted in rials the worth line is left
  // out, since there is nothing to convert.
  const currencyId = countedIn(account);
  // Converts a single unit only to learn whether a rate exists; null means there is none. Without
  // a rate both the worth line and the ring are left out, because the balance in rials and its
  // share would then say nothing reliable. The ring also needs a total above zero.
  const hasRate = useAtomValue(inRialsProvider)(1, currencyId) !== null;
  const color = useColors().onHero;
  const bank = detectBank(account.bank);
  const tail = cardTail(account.shomareCard, language);
  // useHeldText is called within this markup, yet it is a hook like those above. KeyFigure must
  // therefore stay outside the conditional parts, or the order of hooks would change between
  // renders.
  return (
    <div className="flex flex-wrap items-center gap-14 pt-12">
      <div className="min-w-0 grow basis-160">
        <p className="flex items-center gap-8 text-label">
          <BankLogo bank={bank} size={28} />
          <span className="min-w-0 truncate">{keeperLabel(t, account)}</span>
        </p>
        <p className="pt-12 text-label-medium opacity-85">{t('موجودی', 'Balance', 'الرصيد')}</p>
        <KeyFigure text={useHeldText(account.id)} />
        {currencyId !== rialCurrencyId && hasRate && (
          <p className="pt-4 text-label-medium">
            {t('به نرخ امروز ', 'Worth ', 'يساوي ')}
            <Amount text={money.ofRials(balance)} />
            {t('', ' today', ' اليوم')}
          </p>
        )}
        {tail && (
          <p className="pt-6 text-label-medium opacity-85">
            <bdi dir="ltr">{tail}</bdi>
          </p>
        )}
      </div>
      {total > 0 && hasRate && (
        <ProgressRing color={color} progress={share} trackColor={withAlpha(color, 0.18)}>
          <p className="text-center">
            <span className="block text-title leading-tight font-black">{formatPercent(share * 100, language)}</span>
            <span className="block text-[0.65625rem] font-bold opacity-75">
              {t('از کل', 'of total', 'من الإجمالي')}
            </span>
          </p>
        </ProgressRing>
      )}
    </div>
  );
}

/**
 * The layout depends on both rights. With the right to edit, deleting shrinks to an icon beside
 * the edit and correction buttons; without it, the delete button carries its label and grows to
 * fill the row. The watchedNumber slot is rendered whatever the rights are.
 */
function Actions({ account, mayEdit }: { account: HesabBanki; mayEdit: boolean }) {
  const t = useTexts();
  const color = useColors().onHero;
  // Deleting has its own permission, apart from mayEdit, so a person may have either one without
  // the other.
  const mayDelete = useAtomValue(permissionSetProvider).allows('hesab_banki_delete');
  // The page is left only after the question has resolved to yes. Going back earlier would leave
  // the page while the answer is still open, and any other answer keeps the person where they are.
  const remove = async () => {
    if (await askToDeleteAccount(account)) goBack();
  };
  return (
    <div className="flex flex-wrap gap-8 pt-16">
      <Slot name="watchedNumber" heroColor={color} ids={[account.id]} source="hesab_mojodi" />
      {mayEdit && (
        <>
          <div className="min-w-0 grow basis-160">
            <AppButton
              color={color}
              fullWidth
              icon="edit"
              label={t('ویرایش حساب', 'Edit account', 'تعديل الحساب')}
              onPress={() => void openAccountForm({ account })}
              variant="tertiary"
            />
          </div>
          <AppButton
            color={color}
            icon="price_change"
            iconOnly
            label={t('اصلاح موجودی حساب', 'Correct account balance', 'تصحيح رصيد الحساب')}
            onPress={() => void showBalanceCorrectionSheet(account)}
            variant="tertiary"
          />
        </>
      )}
      {mayDelete && (
        <div className={`flex ${mayEdit ? '' : 'min-w-0 grow'}`}>
          <AppButton
            color={color}
            fullWidth={!mayEdit}
            icon="delete_outline"
            iconOnly={mayEdit}
            label={t(...words.delete)}
            onPress={() => void remove()}
            variant="tertiary"
          />
        </div>
      )}
    </div>
  );
}
