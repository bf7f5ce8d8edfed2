// Under the accounts on home: an account whose bank's messages are not read, and numbers that write like a bank.
import { useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { useAgo } from '#core/state/today.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { SuggestionRail } from '#core/ui/cards/suggestion-rail.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { colorOf } from '#core/ui/theme/palette.ts';
import { bankLabel, detectBank } from '#features/accounts/index.ts';
import { areMessagesReadProvider, unlinkedAccountsProvider } from '../store/accounts.ts';
import { unknownSendersProvider } from '../store/inbox.ts';
import { declineWithUndo } from './inbox/unknown-sender-card.tsx';
import { openSenderSheet } from './senders/open.tsx';

/**
 * Puts two independent hints under each other: a warning about bank accounts that are not linked
 * to SMS, and a rail of unregistered numbers that sent bank messages. Each part reads its own
 * providers and takes no props, so one can be absent while the other is shown. The warning leads
 * to the linking page, while the rail opens the sender sheet for a number or declines it with a
 * way back.
 */
export const AccountAlerts = () => (
  <>
    <UnlinkedAlert />
    <MissedAccounts />
  </>
);

/**
 * One card speaks for all unlinked accounts: it names the account when there is one, and gives the
 * number when there are more.
 */
function UnlinkedAlert() {
  const t = useTexts();
  const mayEdit = useAtomValue(permissionSetProvider).allows('hesab_banki_update');
  const accounts = useAtomValue(unlinkedAccountsProvider);
  const hasBegun = useAtomValue(areMessagesReadProvider);
  const [first] = accounts;
  // Three things must hold: the person may edit bank accounts, at least one is unlinked, and
  // areMessagesReadProvider is true. An empty list leaves first undefined, which also spares the
  // lines below a check.
  if (!mayEdit || !first || !hasBegun) return null;
  const count = accounts.length;
  // An empty name also falls back to the label of the detected bank, because || is used and not
  // ??.
  const name = first.name || bankLabel(t, detectBank(first.bank));
  const text =
    count === 1
      ? t(
          `پیامکِ «${name}» وصل نیست؛ تراکنش‌هاش خودکار خونده نمی‌شن.`,
          `SMS for “${name}” isn’t connected; its transactions aren’t read.`,
          `رسائل «${name}» غير مرتبطة؛ لا تُقرأ معاملاته تلقائيًا.`,
        )
      : t(
          `${count} حساب به پیامک وصل نیستن؛ تراکنش‌هاشون خودکار خونده نمی‌شن.`,
          `${count} accounts aren’t connected to SMS; their transactions aren’t read.`,
          `${count} حسابات غير مرتبطة بالرسائل؛ لا تُقرأ معاملاتها تلقائيًا.`,
        );
  // With several accounts the link still carries the first one's id: for three unlinked accounts
  // the text says 3 and the page opens for the first. Card and button share this handler.
  const link = () => void pushRoute(`/app/sms-link?account=${first.id}`);
  return (
    <AppCard id="home-sms-unlinked-alert" label={text} onPress={link} raised={false} variant="warning">
      <div className="flex flex-wrap items-center gap-10">
        <Icon className="text-warning" name="sms_failed" size={22} />
        <p className="whole-words basis-[8rem] text-caption font-bold">{text}</p>
        <span className="ms-auto shrink-0">
          <AppButton label={t('وصلش کن', 'Connect', 'اربطه')} onPress={link} size="sm" variant="light" />
        </span>
      </div>
    </AppCard>
  );
}

/**
 * The address serves as the id of each item, so both callbacks get back from the rail exactly what
 * the sheet and the declining need. The invisible marks around the title isolate it as
 * left-to-right text, so that a number such as +98 21 keeps its order inside Persian or Arabic.
 */
function MissedAccounts() {
  const t = useTexts();
  const ago = useAgo();
  const senders = useAtomValue(unknownSendersProvider);
  return (
    <SuggestionRail
      items={senders.map(({ address, count, receivedAt }) => ({
        id: address,
        icon: 'sms',
        color: colorOf('warning'),
        title: `\u2066${address}\u2069`,
        detail: ago(receivedAt),
        value: t(`${count} پیامک`, `${count} SMS`, `${count} رسالة`),
        actionLabel: t('اضافه‌ش کن', 'Add it', 'أضِفه'),
      }))}
      onAction={({ id }) => void openSenderSheet({ address: id })}
      onDismiss={({ id }) => declineWithUndo(id)}
      subtitle={t(
        'پیامکِ بانکی از سرشماره‌ای که ثبت نشده',
        'Bank SMS from an unregistered number',
        'رسالة بنكية من رقم غير مسجّل',
      )}
      title={t('حسابِ جاافتاده', 'Missed account', 'حساب فائت')}
    />
  );
}
