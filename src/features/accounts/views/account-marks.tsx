// What an account asks for, on its card: messages that wait to be recorded, and one thing that is missing.
import { useAtomValue } from 'jotai';
import { accountMessagesProvider } from '#core/live/account-messages.ts';
import { localizedDigits } from '#core/model/format.ts';
import type { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { Icon } from '#core/ui/icons/icon.tsx';
import { InfoBanner } from '#core/ui/messages/info-banner.tsx';
import { CompletionButton } from './completion-button.tsx';

/**
 * Two independent marks: the count of waiting messages, and one thing that is missing. The banner
 * for an unlinked account takes the place of CompletionButton, so the two never stand on a card
 * together, while the count can accompany either.
 */
export function AccountMarks({ account }: { account: HesabBanki }) {
  const t = useTexts();
  const language = useLanguage();
  // Both are looked up by account id: waiting gives a number of messages, unlinked only tells
  // whether the account belongs to it.
  const { waiting, unlinked } = useAtomValue(accountMessagesProvider);
  // An account without an entry gives undefined, and the badge is left out. The number is spoken
  // through aria-label and drawn in the digits of the chosen language.
  const count = waiting.get(account.id);
  return (
    <>
      {count && (
        <span
          aria-label={t(`${count} پیامکِ ثبت‌نشده`, `${count} messages not recorded yet`, `${count} رسالة لم تُسجَّل بعد`)}
          className="flex shrink-0 items-center gap-4 rounded-full bg-danger px-8 py-4 text-label-small font-bold text-white"
          role="img"
        >
          <Icon name="mark_email_unread" size={14} />
          {localizedDigits(String(count), language)}
        </span>
      )}
      {unlinked.has(account.id) ? (
        <InfoBanner
          icon="sms_failed"
          onPress={() => void pushRoute(`/app/sms-link?account=${account.id}`)}
          text={t(
            'پیامکِ این حساب وصل نیست — بزن تا وصلش کنی',
            'This account’s bank SMS isn’t linked — tap to link',
            'رسائل هذا الحساب غير مرتبطة — اضغط للربط',
          )}
          tone="warning"
        />
      ) : (
        <CompletionButton account={account} />
      )}
    </>
  );
}
