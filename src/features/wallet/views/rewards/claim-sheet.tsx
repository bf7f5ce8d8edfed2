// "I did it": where the office can see it, and a picture for those who like.
import { useState } from 'react';
import { newId } from '#core/model/ids.ts';
import { dataOrThrow } from '#core/network/index.ts';
import { useTexts } from '#core/state/language.ts';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { useFormState } from '#core/ui/messages/form-state.ts';
import { showToast } from '#core/ui/messages/toast.tsx';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';
import { PhotoField } from '#core/ui/pictures/photo-field.tsx';
import type { PickedPhoto } from '#core/ui/pictures/pick-photo.ts';
import { type Reward, rewardIcon } from '../../logic/rewards.ts';
import { claimReward, sendScreenshot } from '../../store/claims.ts';
import { useCoins } from '../../store/wallet.ts';

/**
 * What the sheet holds while it is being filled in. Both fields are readonly, so a change has to
 * go through setForm with a new object.
 */
interface ClaimForm {
  readonly note: string;
  /**
   * May be undefined, which is how a claim without a picture looks; submit then skips the upload.
   */
  readonly photo?: PickedPhoto | undefined;
}

export function ClaimSheet({ reward }: { reward: Reward }) {
  const t = useTexts();
  const coins = useCoins();
  // The note starts as an empty string, so the text field has a string to show from the first
  // render.
  const [{ note, photo }, setForm] = useFormState<ClaimForm>({ note: '' });
  // The function itself is passed, so React calls it once, when the sheet mounts. Each attempt
  // from the same sheet therefore carries the same id, and a retry after a failure can be matched
  // with the first try. Calling newId inside submit would lose that.
  const [opId] = useState(newId);
  // Used twice, as the field's label and as the name of what is missing, so that both say the
  // same.
  const noteLabel = t('نام کاربری / لینک / توضیح', 'Username / link / note', 'اسم المستخدم / رابط / ملاحظة');

  // The order is fixed: the upload needs the id that the claim returns.
  const submit = async (signal: AbortSignal) => {
    // A failed claim throws here, so no picture is sent and no result is returned.
    const id = dataOrThrow(await claimReward(reward, note.trim(), opId, signal));
    // A failed upload does not throw, because the claim is already in by then. No photo gives
    // isWhole true without a request; a photo gives whatever the upload answered, so a claim that
    // went in with a failed picture ends as false.
    return { isWhole: !photo || (await sendScreenshot(id, photo, signal)).ok };
  };
  // Receives what submit returned. Both outcomes say that the claim was submitted; the second only
  // adds that the picture did not make it, so nobody sends the claim again on its account.
  const saySent = ({ isWhole }: { isWhole: boolean }) =>
    showToast(
      isWhole
        ? { kind: 'success', icon: 'check', title: t('درخواست ثبت شد', 'Claim submitted', 'تم إرسال الطلب') }
        : {
            kind: 'info',
            icon: 'info_outline',
            title: t(
              'درخواست ثبت شد؛ ارسال تصویر ناموفق بود',
              'Claim submitted; the image upload failed',
              'تم إرسال الطلب؛ وتعذر إرسال الصورة',
            ),
          },
    );

  // The missing list holds the label while the note is blank and false once it has text: three
  // spaces give the label, "ali" gives false. Each field spreads the held form into its update,
  // since replacing it outright would drop the other field's value.
  return (
    <FormSheet
      missing={[!note.trim() && noteLabel]}
      onSaved={saySent}
      save={submit}
      saveLabel={t('ارسال درخواست', 'Submit claim', 'إرسال الطلب')}
      title={t('ثبت درخواست پاداش', 'Claim reward', 'طلب مكافأة')}
    >
      <div className="capped-growth flex flex-wrap items-center gap-10">
        <IconTile icon={rewardIcon(reward.namad)} />
        <span className="min-w-0 flex-1 basis-[6rem] text-body-large font-bold">{reward.onvan}</span>
        <StatusChip label={coins(reward.mablaghRial, { signed: true })} variant="gold" />
      </div>
      <AppTextField
        hint={t(
          'مثلاً آیدیِ اینستاگرام یا توضیحِ کوتاه',
          'e.g. your Instagram handle or a short note',
          'مثلًا معرّفك على إنستغرام أو ملاحظة قصيرة',
        )}
        label={noteLabel}
        onChanged={(text) => setForm((held) => ({ ...held, note: text }))}
        required
        value={note}
      />
      <PhotoField
        addLabel={t('افزودن اسکرین‌شات (اختیاری)', 'Add screenshot (optional)', 'إضافة لقطة شاشة (اختياري)')}
        name={t('اسکرین‌شات', 'Screenshot', 'لقطة الشاشة')}
        onChanged={(picked) => setForm((held) => ({ ...held, photo: picked }))}
        value={photo}
      />
    </FormSheet>
  );
}
