// The pictures that an article is to have: what each shows, and the ways to get it.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { useEditorState } from '#admin/editor/index.ts';
import { AnswerView } from '#core/live/answer-view.tsx';
import { useTexts } from '#core/state/language.ts';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { EmptyNotice } from '#core/ui/messages/state-panels.tsx';
import { picturesOf, renewPictures } from '../../store/pictures.ts';
import type { Desk } from '../desk.ts';
import { picturesText } from '../texts.ts';
import { PictureCard } from './picture-card.tsx';

export const openPictures = (desk: Desk) => showAppSheet<void>(() => <PicturesSheet desk={desk} />);

/**
 * AnswerView receives the whole snapshot and calls the function below with the slots. An empty
 * list is an answer of its own and gets its own notice, apart from notOfferedText. Retrying renews
 * the same article id that the atom is read with, so the new answer arrives in this sheet.
 */
function PicturesSheet({ desk }: { desk: Desk }) {
  const t = useTexts();
  // The editor must already have a record when this sheet opens; its id is read here without a
  // check.
  const articleId = useEditorState(desk.editor).record!.id;
  const pictures = useAtomValue(picturesOf(articleId));
  // One choice for the whole list: each card gets it as showsPrompt, so all switch together. It
  // lives in the sheet, so a newly opened one starts with the images again.
  const [view, setView] = useState<'images' | 'prompts'>('images');
  return (
    <AppSheetFrame title={t(...picturesText)}>
      <AnswerView
        notOfferedText={t('تصویری نیست', 'No images', 'لا توجد صور')}
        onRetry={() => void renewPictures(articleId)}
        snapshot={pictures}
      >
        {(slots) =>
          slots.length === 0 ? (
            <EmptyNotice
              title={t(
                'برای این مقاله تصویری پیشنهاد نشده',
                'This article has no image slots',
                'ليس لهذه المقالة صور مقترحة',
              )}
            />
          ) : (
            <div className="flex flex-col gap-12">
              <SegmentedFilter
                onChanged={setView}
                segments={[
                  { key: 'images', label: t('تصویرها', 'Images', 'الصور'), icon: 'image' },
                  { key: 'prompts', label: t('پرامپت‌ها', 'Prompts', 'الأوصاف'), icon: 'notes' },
                ]}
                selectedKey={view}
              />
              {slots.map((slot) => (
                <PictureCard desk={desk} key={slot.slot} showsPrompt={view === 'prompts'} slot={slot} />
              ))}
            </div>
          )
        }
      </AnswerView>
    </AppSheetFrame>
  );
}
