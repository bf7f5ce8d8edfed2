/*
 * Two sample panels of buttons that open the sheets and messages of the app with made-up content.
 * In the first, a press opens one sheet, waits for the promise it gives and prints the answer
 * under the buttons. The second only sends messages off and prints nothing about what becomes of
 * them. The texts people read in the sheets and messages go through t, so they follow the chosen
 * language, while the captions on the buttons stay fixed.
 */
import { useState } from 'react';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '../buttons/app-button.tsx';
import { SaveCancelBar } from '../buttons/button-pair.tsx';
import { makeAccentTone, useColors } from '../theme/accent-tone.tsx';
import { showActionSheet } from './action-sheet.tsx';
import { showConfirmSheet } from './confirm-sheet.tsx';
import { AppSheetFrame } from './sheet-frame.tsx';
import { showAppSheet } from './sheets.ts';
import { showFailureToast, showToast } from './toast.tsx';
import { deleteWithUndo, showUndoMessage } from './undo.tsx';

/**
 * Index 0 gives 1 and index 29 gives 30. So many rows give the form a long body between its title
 * and its footer.
 */
const lines = Array.from({ length: 30 }, (_, index) => index + 1);

export const Sheets = () => {
  const t = useTexts();
  // Unknown, because each sheet answers with a type of its own. The output line passes it through
  // String, so a sheet that closes without a result reads "undefined".
  const [result, setResult] = useState<unknown>('');
  // Used twice: by its own button, where show prints the answer, and inside the form, where the
  // answer goes nowhere.
  const confirm = () =>
    showConfirmSheet({
      title: t('تراکنش حذف شود؟', 'Delete the transaction?', 'حذف المعاملة؟'),
      message: t('این کار برگشت ندارد.', 'This cannot be taken back.', 'لا يمكن التراجع عن هذا.'),
      confirmLabel: t('حذف', 'Delete', 'حذف'),
      cancelLabel: t('انصراف', 'Cancel', 'إلغاء'),
      icon: 'delete_outline',
      destructive: true,
    });
  const actions = () =>
    showActionSheet({
      title: t('تراکنش', 'Transaction', 'معاملة'),
      options: [
        { key: 'edit', label: t('ویرایش', 'Edit', 'تعديل'), icon: 'edit', tone: 'primary' },
        {
          key: 'share',
          label: t('اشتراک‌گذاری', 'Share', 'مشاركة'),
          subtitle: t('به‌صورت تصویر', 'As a picture', 'كصورة'),
          icon: 'share',
          disabled: true,
        },
        { key: 'delete', label: t('حذف', 'Delete', 'حذف'), icon: 'delete_outline', tone: 'danger' },
      ],
    });
  // Save closes with 'saved', which settles the promise that show waits for. With dismissible
  // false a tap outside or a drag does nothing, so the footer and the way back are left to close
  // it.
  const form = (dismissible: boolean) =>
    showAppSheet<string>(
      (close) => (
        <AppSheetFrame
          title={t('یادداشت', 'Note', 'ملاحظة')}
          footer={<SaveCancelBar onSave={() => close('saved')} onCancel={close} />}
        >
          <AppButton label={t('پرسش', 'Ask', 'سؤال')} variant="light" onPress={confirm} />
          {lines.map((line) => (
            <p key={line} className="py-10 text-body">
              {t('سطر', 'Line', 'سطر')} {line}
            </p>
          ))}
        </AppSheetFrame>
      ),
      { dismissible },
    );
  // Takes a function and not a promise, so that the sheet opens on the press and not while the
  // panel renders. The former result stays in view until the new sheet closes.
  const show = (open: () => Promise<unknown>) => async () => setResult(await open());
  return (
    <div className="flex flex-wrap gap-10">
      <AppButton id="confirm" label="confirm" variant="light" onPress={show(confirm)} />
      <AppButton id="actions" label="actions" variant="light" onPress={show(actions)} />
      <AppButton id="form" label="form" variant="light" onPress={show(() => form(true))} />
      <AppButton id="firm-form" label="firm form" variant="light" onPress={show(() => form(false))} />
      <output className="w-full text-caption">{String(result)}</output>
    </div>
  );
};

export const Messages = () => {
  const t = useTexts();
  // Needed to make an accent out of a single colour. A toast with such an accent no longer takes
  // its colour from its kind, but keeps the icon of the kind.
  const colors = useColors();
  const saved = t('تراکنش ذخیره شد', 'Transaction saved', 'تم حفظ المعاملة');
  return (
    <div className="flex flex-wrap gap-10">
      <AppButton
        id="success"
        label="success"
        variant="light"
        onPress={() => showToast({ kind: 'success', title: saved })}
      />
      <AppButton id="failure" label="failure" variant="light" onPress={showFailureToast} />
      <AppButton
        id="action"
        label="with action"
        variant="light"
        onPress={() =>
          showToast({
            kind: 'info',
            title: saved,
            subtitle: t('۲۵۰٬۰۰۰ تومان', '250,000 Toman', '٢٥٠٬٠٠٠ تومان'),
            actionLabel: t('دیدن', 'View', 'عرض'),
            // Does nothing, but without a handler the toast would draw no action button. In
            // English the title has 17 characters and the subtitle 13, so it stays 2000 + 60 × 30
            // = 3800 ms instead of the usual 3600.
            onPress: () => {},
          })
        }
      />
      <AppButton
        id="toned"
        label="in a colour"
        variant="light"
        onPress={() => showToast({ kind: 'success', title: saved, accentTone: makeAccentTone(colors, '#7c3aed') })}
      />
      <AppButton
        id="hidden"
        label="quiet undo"
        variant="light"
        onPress={() =>
          showUndoMessage({
            icon: 'visibility_off',
            text: t('کارت پنهان شد', 'Card hidden', 'أُخفيت البطاقة'),
            tone: 'neutral',
          })
        }
      />
      <AppButton
        id="undo"
        label="undo"
        variant="light"
        onPress={() =>
          deleteWithUndo({
            ids: ['1'],
            message: t('تراکنش حذف شد', 'Transaction deleted', 'تم حذف المعاملة'),
            detail: t('خرید نان', 'Bread', 'خبز'),
            // Empty, so the undo message can be tried without a real record behind it.
            commit: async () => {},
          })
        }
      />
    </div>
  );
};
