// The numbers from which the bank of one account writes, and the ways to a first or a further one.
import { useAtomValue } from 'jotai';
import { Suspense } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import type { SmsSender } from '#core/model/records/sms-sender.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { CollapsibleSection } from '#core/ui/cards/collapsible-section.tsx';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { BluNote, bankAccountsByIdProvider } from '#features/accounts/index.ts';
import { smsSendersProvider } from '../../store/senders.ts';
import { checkConnectionText } from '../texts.ts';
import { openConnectionCheck, openSenderSheet, pickSenderFromMessages } from './open.tsx';
import { SenderRow } from './sender-row.tsx';

/**
 * Matters only when several accounts stand together. Four senders are still listed openly, and
 * five are folded into a section that shows their count. An account on its own lists them all.
 */
const mostOpen = 4;

export interface AccountSendersProps {
  accountId: string;
  /** Other accounts stand beside it: it speaks low, and a long list starts closed. */
  isOneOfMany?: boolean;
  /** Why a number is wanted; the guide tells it without this. */
  onExplain?: () => void;
}

/**
 * Picks among a few layouts by the number of senders and isOneOfMany. Alone and empty, it explains
 * what a sender is and offers two wide buttons. Empty among others, it has one line of text and a
 * small add button. With senders, it shows the rows, and the add and check buttons below them.
 */
export function AccountSenders({ accountId, isOneOfMany = false, onExplain }: AccountSendersProps) {
  const t = useTexts();
  // While the provider has no value, this is an empty list, so the account looks the same as one
  // without senders.
  const senders = useAtomValue(smsSendersProvider)?.filter(({ hesabBankiId }) => hesabBankiId === accountId) ?? [];
  // Governs the ways to add, not the rest: someone without this permission still sees the rows and
  // can check the connection.
  const mayAdd = useAtomValue(permissionSetProvider).allows('sms_sender_create');
  const count = senders.length;
  const rows = senders.map((sender) => <SenderRow accountId={accountId} key={sender.id} sender={sender} />);
  return (
    <div className="flex flex-col gap-8">
      {count === 0 &&
        (isOneOfMany ? (
          <p className="text-caption text-text-secondary">
            {t(
              'پیامک‌های این حساب هنوز خوانده نمی‌شود.',
              'Messages of this account are not read yet.',
              'لا تُقرأ رسائل هذا الحساب بعد.',
            )}
          </p>
        ) : (
          <NoSenders accountId={accountId} onExplain={onExplain} />
        ))}
      {isOneOfMany && count > mostOpen ? (
        <CollapsibleSection icon="sms" title={t(`${count} سرشماره`, `${count} senders`, `${count} مرسلين`)}>
          {rows}
        </CollapsibleSection>
      ) : (
        count > 0 && <div>{rows}</div>
      )}
      {count === 0 && !isOneOfMany ? (
        mayAdd && <FirstButtons accountId={accountId} />
      ) : (
        <div className="flex flex-wrap gap-8">
          {mayAdd && (
            <AppButton
              icon="add"
              label={t('افزودن سرشماره', 'Add sender', 'إضافة مرسل')}
              onPress={() => void openSenderSheet({ accountId })}
              size="sm"
              variant={count > 0 ? 'ghost' : 'light'}
            />
          )}
          {count > 0 && <CheckButton senders={senders} />}
        </div>
      )}
    </div>
  );
}

/**
 * Two ways to the same sheet: with an empty form, or with an address taken from a message.
 * AccountSenders shows them only if the person may add.
 */
function FirstButtons({ accountId }: { accountId: string }) {
  const t = useTexts();
  const pick = async () => {
    const address = await pickSenderFromMessages();
    // Without an address nothing more opens, and the person is back where they were. Otherwise the
    // sheet gets the address along with the account, and adding is still finished there.
    if (address) await openSenderSheet({ accountId, address });
  };
  return (
    <>
      <AppButton
        fullWidth
        icon="add"
        label={t('افزودن اولین سرشماره', 'Add the first sender', 'إضافة أول مرسل')}
        onPress={() => void openSenderSheet({ accountId })}
      />
      <AppButton
        fullWidth
        icon="inbox"
        label={t('انتخاب از پیامک‌های اخیر', 'Pick from recent messages', 'اختيار من الرسائل الأخيرة')}
        onPress={() => void pick()}
        variant="ghost"
      />
    </>
  );
}

/**
 * Rendered only when there is at least one sender, so the check never starts with an empty list.
 * All senders of the account go in together.
 */
function CheckButton({ senders }: { senders: readonly SmsSender[] }) {
  const t = useTexts();
  // The record's own field for the account is renamed to accountId here, the shape in which the
  // check takes its pairs.
  return (
    <AppButton
      icon="wifi_tethering"
      label={checkConnectionText(t)}
      onPress={() =>
        void openConnectionCheck(senders.map(({ sender, hesabBankiId }) => ({ sender, accountId: hesabBankiId })))
      }
      size="sm"
      variant="ghost"
    />
  );
}

/**
 * The explanation for an account that stands alone. Its link calls onExplain if one is given, and
 * otherwise opens the guide's page, so the link works in either case.
 */
function NoSenders({ accountId, onExplain }: Pick<AccountSendersProps, 'accountId' | 'onExplain'>) {
  const t = useTexts();
  // May be undefined if the account isn't in the map. The extra note at the end is then left out,
  // and the general explanation still appears. That note is for accounts of one bank only and has
  // its own Suspense, so the text above it doesn't wait.
  const account = useAtomValue(bankAccountsByIdProvider).get(accountId);
  return (
    <>
      <div className="flex items-start gap-12">
        <IconTile icon="sms" size={36} />
        <div className="flex whole-words flex-col items-start gap-4">
          <p className="text-body font-bold">
            {t('هنوز سرشماره‌ای ندارید', 'No senders registered for this account.', 'لا مرسلين مسجّلين لهذا الحساب.')}
          </p>
          <p className="text-caption text-text-secondary">
            {t(
              'سرشماره، شماره‌ای است که بانک از آن پیامکِ تراکنش می‌فرستد (مثلاً ۵۰۰۰…). آن را ثبت کنید تا واریز و برداشت‌ها خودکار خوانده شوند و آماده‌ی ثبت باشند.',
              'A sender is the number from which your bank writes about transactions (5000…, for example). Add it, and deposits and withdrawals are read by themselves, ready to be recorded.',
              'المرسل هو الرقم الذي يرسل منه البنك رسائل المعاملات (مثل 5000…). سجّله لتُقرأ الإيداعات والسحوبات تلقائيًا وتكون جاهزة للتسجيل.',
            )}
          </p>
          <AppButton
            label={t('چرا این مهم است؟', 'Why does it matter?', 'لماذا هذا مهم؟')}
            onPress={onExplain ?? (() => void pushRoute('/app/guide/bank-sms'))}
            size="sm"
            variant="link"
          />
        </div>
      </div>
      {account?.bank === 'saman' && (
        <Suspense>
          <BluNote />
        </Suspense>
      )}
    </>
  );
}
