// All that is known of a claim, and the decision.
import { useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { formatCoins } from '#core/model/coins.ts';
import { localizedDigits } from '#core/model/format.ts';
import { wholeLink } from '#core/model/links.ts';
import type { RewardClaim } from '#core/model/records/reward-claim.ts';
import { words } from '#core/model/words.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { openExternalLink } from '#core/ui/buttons/external-link.ts';
import { FactList } from '#core/ui/cards/fact-list.tsx';
import { PersonAvatar } from '#core/ui/cards/person-avatar.tsx';
import { showConfirmSheet } from '#core/ui/messages/confirm-sheet.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet, useCloseSheet } from '#core/ui/messages/sheets.ts';
import { showToast } from '#core/ui/messages/toast.tsx';
import { useSaving } from '#core/ui/messages/use-saving.ts';
import { approve } from '../../store/claims.ts';
import { ClaimPhoto } from './claim-photo.tsx';
import { RejectSheet } from './reject-sheet.tsx';

/**
 * The sheet holds the claim as it was when the row was pressed; it does not read it again from the
 * list.
 */
export const openClaim = (claim: RewardClaim) => void showAppSheet<void>(() => <ClaimSheet claim={claim} />);

/**
 * The footer with the decision is there only while vaziat is exactly 'darkhast', so a claim
 * already decided can be read but not decided again from here. Likewise the rejection reason is
 * listed only for 'rad', even if radDalil holds text in another state.
 */
function ClaimSheet({ claim }: { claim: RewardClaim }) {
  const t = useTexts();
  const language = useLanguage();
  const { user, tarif, madrak, radDalil, vaziat } = claim;
  // The link belongs to the reward, not to the claim. The button below is left out when wholeLink
  // gives nothing usable.
  const link = wholeLink(tarif.link);
  return (
    <AppSheetFrame
      footer={vaziat === 'darkhast' && <Decision claim={claim} />}
      title={t('جزئیات درخواست', 'Claim details', 'تفاصيل الطلب')}
    >
      <div className="flex flex-col gap-14">
        <div className="flex items-center gap-10">
          <PersonAvatar name={user.name || '?'} radius={20} />
          <div className="min-w-0">
            <p className="text-body-large font-bold">
              <bdi>{user.name}</bdi>
            </p>
            <p className="text-caption text-text-muted">
              <bdi dir="ltr">{localizedDigits(user.mobile, language)}</bdi>
            </p>
          </div>
        </div>
        <FactList
          rows={[
            [t('پاداش', 'Reward', 'المكافأة'), <bdi key="reward">{tarif.title}</bdi>],
            [t(...words.amount), formatCoins(tarif.rials, language)],
            [t('مدرک', 'Evidence', 'الدليل'), madrak && <bdi key="note">{madrak}</bdi>],
            [t('دلیل رد', 'Rejection reason', 'سبب الرفض'), vaziat === 'rad' && radDalil],
          ]}
        />
        <ClaimPhoto id={claim.id} />
        {link && (
          <AppButton
            icon="open_in_new"
            label={t('باز کردن لینک', 'Open link', 'فتح الرابط')}
            onPress={() => openExternalLink(link)}
            variant="ghost"
          />
        )}
      </div>
    </AppSheetFrame>
  );
}

/**
 * Approving is saved from here after a question, while rejecting is handed to a sheet of its own
 * that saves by itself. Both end by closing the claim's sheet, since its copy of the claim still
 * says 'darkhast' and would go on offering the decision.
 */
function Decision({ claim }: { claim: RewardClaim }) {
  const t = useTexts();
  const language = useLanguage();
  const close = useCloseSheet();
  const { allows } = useAtomValue(permissionSetProvider);
  const saving = useSaving();
  // formatCoins is given rials here, without the division by 10 that the list does for its Coins
  // component.
  const coins = formatCoins(claim.tarif.rials, language);
  const pay = t('تأیید و پرداخت', 'Approve & pay', 'قبول ودفع');
  // Paying cannot be undone, so the amount is named in the question and nothing is sent before the
  // answer.
  const askToPay = async () => {
    const isSure = await showConfirmSheet({
      title: t('این درخواست تأیید و پرداخت شود؟', 'Approve and pay this claim?', 'قبول هذا الطلب ودفعه؟'),
      message: t(
        `${coins} به کیف پول کاربر می‌رود. این کار برگشت ندارد.`,
        `${coins} will be credited to the user’s wallet. This cannot be undone.`,
        `سيُضاف ${coins} إلى محفظة المستخدم. لا يمكن التراجع عن ذلك.`,
      ),
      confirmLabel: pay,
      icon: 'check',
    });
    // Any falsy result, such as that of a dismissed question, ends it here with the claim's sheet
    // still open.
    if (!isSure) return;
    // The request is in the first function and what follows a successful save in the second, so
    // the sheet stays open for another try if the approval does not go through.
    await saving.save(
      () => approve(claim),
      () => {
        close();
        showToast({ kind: 'success', title: t('تأیید و پرداخت شد', 'Claim approved and paid', 'قُبل الطلب ودُفع') });
      },
    );
  };
  // RejectSheet sends the rejection and shows its own toast, so nothing is saved or announced
  // here. Only true closes the claim's sheet; leaving the form without rejecting brings the person
  // back to the claim.
  const askToReject = async () => {
    const isRejected = await showAppSheet<boolean>(() => <RejectSheet claim={claim} />);
    if (isRejected) close();
  };
  // Each button has its own right, so someone may see both, one or none. While an approval is
  // being saved, the approve button shows as loading and the reject button is disabled, so that a
  // rejection can't be started against a payment on its way.
  return (
    <div className="flex flex-col gap-8">
      {allows('padash_darkhast_taeed') && (
        <AppButton fullWidth icon="check" label={pay} loading={saving.busy} onPress={() => void askToPay()} />
      )}
      {allows('padash_darkhast_rad') && (
        <AppButton
          disabled={saving.busy}
          fullWidth
          icon="close"
          label={t('رد درخواست', 'Reject claim', 'رفض الطلب')}
          onPress={() => void askToReject()}
          variant="danger"
        />
      )}
    </div>
  );
}
