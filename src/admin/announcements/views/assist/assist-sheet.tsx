// Where somebody asks for help with an announcement, reads the suggestions, and takes one.
import { useAtom } from 'jotai';
import { type ReactNode, useState } from 'react';
import { AskButton, asWritten, useLongRequest } from '#admin/editor/index.ts';
import { AnswerView } from '#core/live/answer-view.tsx';
import { type AnnouncementAssistKind, AnnouncementLength, type AnnouncementTone } from '#core/model/enums/staff.ts';
import type { TextTriple } from '#core/model/language.ts';
import type { Announcement } from '#core/model/records/announcement.ts';
import type { AssistRequest } from '#core/model/records/assist-request.ts';
import { words } from '#core/model/words.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { ChoiceChip } from '#core/ui/fields/choice-chip.tsx';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet, useCloseSheet } from '#core/ui/messages/sheets.ts';
import { EmptyStateView } from '#core/ui/messages/state-panels.tsx';
import { type AssistAnswer, type AssistStatus, freshStatus, requestHelp } from '../../store/assist.ts';
import { SuggestionCard } from './suggestion-card.tsx';
import { absences, assistText, kinds, lengths, settingsText, tones } from './texts.ts';

/**
 * What the sheet closes with when a suggestion is taken. It only names the place and the words;
 * the sheet itself never changes the draft, so putting them in is up to whoever opened it.
 */
export interface Chosen {
  /** Where it goes; "everything" is title and message. */
  readonly place: 'title' | 'summary' | 'text' | 'selection' | 'caret' | 'everything';
  readonly title: string;
  readonly text: string;
}

interface AssistProps {
  draft: Announcement;
  /** The words of the message that are selected. */
  selected: string;
  /**
   * Whether the button that leads to the settings is offered.
   */
  maySetUp: boolean;
}

/**
 * The result is either a chosen suggestion or the word "settings", and the caller has to tell the
 * two apart.
 */
export function openAssist(props: AssistProps) {
  // Made once for each opening, outside the component. Made during render, it would be a new
  // source each time, and the status would be asked for again and again.
  const status = freshStatus();
  return showAppSheet<Chosen | 'settings'>(() => <AssistSheet {...props} source={status} />);
}

/**
 * Settles first whether help can be had at all. The form is mounted only once the availability is
 * ready, so its starting state can rely on a status that has been read.
 */
function AssistSheet({ source, ...props }: AssistProps & { source: ReturnType<typeof freshStatus> }) {
  const t = useTexts();
  const close = useCloseSheet();
  const [status, renew] = useAtom(source);
  // Is false when setting up is not allowed, and React then draws nothing. The button closes this
  // sheet with "settings" instead of opening a second one on top. It appears under the form as
  // well as under the notice that help is unavailable, which is where it is needed most.
  const settings = props.maySetUp && (
    <AppButton icon="tune" label={t(...settingsText)} onPress={() => close('settings')} size="sm" variant="ghost" />
  );
  return (
    <AppSheetFrame title={t(...assistText)}>
      <AnswerView notOfferedText={t(...absences.unknown)} onRetry={() => void renew('now')} snapshot={status}>
        {(value) =>
          value.availability === 'ready' ? (
            <AssistForm {...props} status={value}>
              {settings}
            </AssistForm>
          ) : (
            <div className="flex flex-col items-center gap-8">
              <EmptyStateView
                actionLabel={t(...words.retry)}
                icon="auto_awesome"
                onAction={() => void renew('now')}
                title={t(...absences[value.availability])}
              />
              {settings}
            </div>
          )
        }
      </AnswerView>
    </AppSheetFrame>
  );
}

/**
 * The kinds that can work on a part of the message. For the others the selection is ignored, even
 * if there is one.
 */
const onSelection: readonly AnnouncementAssistKind[] = ['rewrite', 'polish', 'expand', 'shorten'];
/**
 * The kinds for which the tone chips are shown.
 */
const withTone: readonly AnnouncementAssistKind[] = ['draft', 'rewrite', 'expand'];

/**
 * Keeps all choices in local state and builds the request from them when asked. The suggestions
 * are drawn with the present kind and isPart, not with those that were sent, so each control that
 * changes either of them also calls cancel.
 */
function AssistForm({
  draft,
  selected,
  status,
  children,
}: AssistProps & { status: AssistStatus; children: ReactNode }) {
  const t = useTexts();
  const request = useLongRequest<AssistAnswer>();
  // While since is set, the block of controls is inert, so the choices cannot drift from the
  // request under way. The ask button stands outside that block and gets the whole request object.
  const { since, value: answer, run, cancel } = request;
  // An empty message leads to draft, a selection to rewrite, and a message without a selection to
  // polish. It is only the starting choice: if the server does not offer that kind, the first
  // offered one is taken. That list is never empty, because readStatus falls back to all kinds.
  const fitting: AnnouncementAssistKind = !draft.message.trim() ? 'draft' : selected.trim() ? 'rewrite' : 'polish';
  // Rules cannot do everything.
  const [kind, setKind] = useState(status.kinds.includes(fitting) ? fitting : status.kinds[0]!);
  const [tone, setTone] = useState<AnnouncementTone>('neutral');
  const [length, setLength] = useState<AnnouncementLength>('medium');
  // Its field cuts the text at 1000 code points. Array.from splits by code point, so the cut never
  // leaves half of a surrogate pair, as slicing the string itself could.
  const [topic, setTopic] = useState('');
  // Cut in the same way, at 8000.
  const [points, setPoints] = useState('');
  // A selection of spaces alone counts as none, so the form then starts on the whole text.
  const [usesSelection, setUsesSelection] = useState(selected.trim() !== '');
  // usesSelection is kept when the kind changes: going from rewrite to title makes this false, and
  // going back to rewrite makes it true again.
  const isPart = usesSelection && onSelection.includes(kind);
  // A draft starts from the topic, so no text goes with it. With a message "One. Two." and "Two."
  // selected, rewrite sends "Two." and title sends the whole message.
  const text = kind === 'draft' ? '' : isPart ? selected : draft.message;
  // A draft needs a topic; points alone are not enough. Every other kind needs some text that is
  // not just spaces.
  const canRun = (kind === 'draft' ? topic : text).trim() !== '';
  // All fields are sent whatever the kind, including those whose controls are hidden at the
  // moment: a topic typed for a draft still goes along with a later rewrite. The record is built
  // before run is called, so it holds the choices as they were at the press.
  const ask = () => {
    const asked: AssistRequest = { kind, tone, length, type: draft.type, topic, points, title: draft.title, text };
    void run((options) => requestHelp(asked, options));
  };
  return (
    <div className="flex flex-col gap-14">
      <div className="flex flex-col gap-14" inert={since !== undefined}>
        <Chips
          names={status.kinds}
          onChosen={(next) => {
            // The cards below take their kind from this state, so an answer to the former kind
            // must not stay on screen beside the new one.
            setKind(next);
            cancel();
          }}
          selected={kind}
          texts={kinds}
        />
        {kind === 'draft' && (
          <>
            <AppTextField
              hint={t('مثلاً: گزارش ماهانه‌ی تازه', 'e.g. the new monthly report', 'مثلًا: التقرير الشهري الجديد')}
              label={t('موضوع اطلاعیه', 'Topic', 'موضوع الإعلان')}
              maxLines={2}
              onChanged={(next) => setTopic(Array.from(next).slice(0, 1000).join(''))}
              value={topic}
            />
            <AppTextField
              helperText={t(
                'تاریخ، عدد، لینک یا هر واقعیتی؛ هوش مصنوعی از خودش واقعیت نمی‌سازد.',
                'Dates, numbers, links or any facts; the AI won’t invent facts.',
                'تواريخ أو أرقام أو روابط أو أي حقائق؛ لن يختلق الذكاء الاصطناعي حقائق.',
              )}
              label={t('نکته‌هایی که باید بیاید', 'Points to include', 'نقاط يجب ذكرها')}
              maxLines={4}
              onChanged={(next) => setPoints(Array.from(next).slice(0, 8000).join(''))}
              value={points}
            />
            <Chips
              label={t('طول', 'Length', 'الطول')}
              names={AnnouncementLength}
              onChosen={setLength}
              selected={length}
              texts={lengths}
            />
          </>
        )}
        {onSelection.includes(kind) && selected.trim() !== '' && (
          <SegmentedFilter
            onChanged={(key) => {
              // Changes isPart, which the cards also read, so the former answer is dropped here
              // too.
              setUsesSelection(key === 'selection');
              cancel();
            }}
            segments={[
              { key: 'selection', label: t('متن انتخاب‌شده', 'Selection', 'النص المحدد') },
              { key: 'all', label: t('کل متن', 'Whole text', 'النص كاملًا') },
            ]}
            selectedKey={usesSelection ? 'selection' : 'all'}
          />
        )}
        {(kind === 'title' || kind === 'summary') && (
          <p className="text-caption text-text-muted">
            {t('بر اساس کل متن اطلاعیه', 'Based on the whole announcement', 'بناءً على نص الإعلان كاملًا')}
          </p>
        )}
        {withTone.includes(kind) && (
          <Chips
            label={t('لحن', 'Tone', 'النبرة')}
            names={status.tones}
            onChosen={setTone}
            selected={tone}
            texts={tones}
          />
        )}
      </div>
      {!canRun && (
        <p className="text-caption text-text-muted">
          {kind === 'draft'
            ? t('اول موضوع اطلاعیه را بنویس.', 'Write the topic first.', 'اكتب الموضوع أولًا.')
            : t(
                'اول متنی بنویس یا بخشی از آن را انتخاب کن.',
                'Write some text or select part of it first.',
                'اكتب نصًا أو حدّد جزءًا منه أولًا.',
              )}
        </p>
      )}
      <AskButton disabled={!canRun} label={t('بنویس', 'Write', 'اكتب')} onPress={ask} request={request} />
      {answer?.suggestions.length === 0 && (
        <p className="text-caption">
          {t(
            'پیشنهادی برنگشت؛ دوباره امتحان کن.',
            'No suggestion came back; try again.',
            'لم يصل أي اقتراح؛ حاول مجددًا.',
          )}
        </p>
      )}
      {answer?.suggestions.map((suggestion, place) => (
        <SuggestionCard
          hasText={draft.message.trim() !== ''}
          isPart={isPart}
          // biome-ignore lint/suspicious/noArrayIndexKey: suggestions come and go together
          key={place}
          kind={kind}
          suggestion={suggestion}
        />
      ))}
      {answer?.model && <AnsweredBy {...answer} />}
      <div className="flex flex-wrap items-center gap-8">
        <p className="grow basis-[12rem] text-caption text-text-muted">
          {t(
            'پیش از انتشار متن را بخوان؛ هوش مصنوعی ممکن است اشتباه کند.',
            'Read the text before publishing; AI can make mistakes.',
            'اقرأ النص قبل النشر؛ قد يخطئ الذكاء الاصطناعي.',
          )}
        </p>
        {children}
      </div>
    </div>
  );
}

/**
 * The name of the model stays a placeholder in all three texts and is filled in by asWritten,
 * while the number is put in directly. With 0 fallbacks the plain sentence is used; 1 gives "1
 * failed model" in English and 2 gives "2 failed models". The form draws this only when the answer
 * names a model.
 */
function AnsweredBy({ model, fallbacks }: Pick<AssistAnswer, 'model' | 'fallbacks'>) {
  const t = useTexts();
  return (
    <p className="text-caption text-text-muted">
      {asWritten(
        fallbacks < 1
          ? t('پاسخ از {model}', 'Answered by {model}', 'الإجابة من {model}')
          : t(
              `پاسخ از {model}، پس از ${fallbacks} مدل ناموفق`,
              `Answered by {model} after ${fallbacks} failed ${fallbacks === 1 ? 'model' : 'models'}`,
              `الإجابة من {model} بعد ${fallbacks} نموذج متعذّر`,
            ),
        { model },
      )}
    </p>
  );
}

/**
 * K ties the parts together: every name on offer must have a text, and the selected one must be of
 * the same kind.
 */
interface ChipsProps<K extends string> {
  label?: string;
  names: readonly K[];
  texts: Readonly<Record<K, TextTriple>>;
  selected: K;
  onChosen: (name: K) => void;
}

/**
 * A single choice whose state lives with the parent. Pressing the chip already selected still
 * calls onChosen.
 */
function Chips<K extends string>({ label, names, texts, selected, onChosen }: ChipsProps<K>) {
  const t = useTexts();
  // The declared return type turns the generic lookup into a plain triple, which can then be
  // spread into t.
  const nameOf = (name: K): TextTriple => texts[name];
  return (
    <div>
      {label && <h3 className="pb-8 text-label text-text-secondary">{label}</h3>}
      <div className="flex flex-wrap gap-8">
        {names.map((name) => (
          <ChoiceChip
            key={name}
            label={t(...nameOf(name))}
            onPress={() => onChosen(name)}
            selected={name === selected}
          />
        ))}
      </div>
    </div>
  );
}
