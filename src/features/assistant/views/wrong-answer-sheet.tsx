// Asks what was wrong with an answer.
import { useState } from 'react';
import { complaints } from '#core/model/assistant-complaints.ts';
import { useTexts } from '#core/state/language.ts';
import { SaveCancelBar } from '#core/ui/buttons/button-pair.tsx';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { ChoiceChip } from '#core/ui/fields/choice-chip.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import type { WhatWasWrong } from '../store/feedback.ts';

/**
 * Asks for the reasons and a comment about a wrong answer, and sends nothing itself. The sheet
 * closes with the chosen reasons and the trimmed comment, or with no value when the person
 * cancels, so the opener has to tell the two apart. This limit applies while typing: whatever goes
 * beyond 1000 characters is cut from the field at once, pasted text included.
 */
const longest = 1000;

export const askWhatWasWrong = () => showAppSheet<WhatWasWrong>((close) => <WrongAnswerSheet onDone={close} />);

function WrongAnswerSheet({ onDone }: { onDone: (wrong?: WhatWasWrong) => void }) {
  const t = useTexts();
  // Holds the keys of `complaints`, not their labels, so the reasons are the same in each
  // language.
  const [chosen, setChosen] = useState<readonly string[]>([]);
  const [comment, setComment] = useState('');
  // Builds a new array each time, as React needs in order to see the change. The order is that of
  // choosing: from a and b, pressing a leaves b, and pressing it again gives b, a.
  const toggle = (key: string) =>
    setChosen(chosen.includes(key) ? chosen.filter((held) => held !== key) : [...chosen, key]);
  // One reason or some text is enough. A comment of spaces alone counts as empty, which matches
  // the trimming on save. While this holds, the bar is told that a reason is missing.
  const isEmpty = chosen.length === 0 && comment.trim() === '';
  return (
    <AppSheetFrame
      footer={
        <SaveCancelBar
          cancelLabel={t('بی‌خیال', 'Not now', 'ليس الآن')}
          missing={[isEmpty && t('یک دلیل', 'a reason', 'سبب')]}
          onCancel={() => onDone()}
          onSave={() => onDone({ reasons: chosen, comment: comment.trim() })}
          saveLabel={t('ارسال بازخورد', 'Send feedback', 'إرسال الملاحظة')}
        />
      }
      title={t('کجاش مشکل داشت؟', 'What went wrong?', 'ما الخطأ؟')}
    >
      <div className="flex flex-col gap-16">
        <p className="text-body-small text-text-muted">
          {t(
            'با انتخاب دلیل، همین پرسش و پاسخ برای بررسی به تیم وارنو فرستاده می‌شود.',
            'Choosing a reason sends this question and answer to the Varnu team for review.',
            'باختيار سبب، يُرسَل هذا السؤال والجواب إلى فريق وارنو للمراجعة.',
          )}
        </p>
        <div className="flex flex-wrap gap-8">
          {Object.entries(complaints).map(([key, label]) => (
            <ChoiceChip key={key} label={t(...label)} onPress={() => toggle(key)} selected={chosen.includes(key)} />
          ))}
        </div>
        <AppTextField
          hint={t(
            'اگر دوست داری، خودت هم بنویس (اختیاری)',
            'Add your own words (optional)',
            'اكتب بكلماتك إن أردت (اختياري)',
          )}
          maxLines={6}
          onChanged={(text) => setComment(text.slice(0, longest))}
          value={comment}
        />
      </div>
    </AppSheetFrame>
  );
}
