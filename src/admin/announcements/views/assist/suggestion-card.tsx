/*
 * Shows one suggestion with a button for each place it can go to. The kind of help, the selection
 * and whether there is text already decide the places, and their order is the order of the
 * buttons. A press closes the sheet with the place, title and text as its result; the draft is not
 * touched here, since writing is left to whoever opened the sheet.
 */
import type { AnnouncementAssistKind } from '#core/model/enums/staff.ts';
import type { TextTriple } from '#core/model/language.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { useCloseSheet } from '#core/ui/messages/sheets.ts';
import { FormattedText } from '#core/ui/text/formatted-text.tsx';
import type { Suggestion } from '../../store/assist.ts';
import type { Chosen } from './assist-sheet.tsx';

const useIt: TextTriple = ['استفاده', 'Use', 'استخدام'];
/**
 * Being a record over the places of Chosen, it makes a new place a type error until it has a
 * label.
 */
const places: Readonly<Record<Chosen['place'], TextTriple>> = {
  title: useIt,
  summary: useIt,
  text: ['جایگزین متن', 'Replace text', 'استبدال النص'],
  selection: ['جایگزین متن انتخاب‌شده', 'Replace selection', 'استبدال النص المحدد'],
  caret: ['درج در محل مکان‌نما', 'Insert at cursor', 'إدراج عند المؤشر'],
  everything: ['جایگزین عنوان و متن', 'Replace title and text', 'استبدال العنوان والنص'],
};

interface SuggestionCardProps {
  suggestion: Suggestion;
  kind: AnnouncementAssistKind;
  /** It is about the selected words. */
  isPart: boolean;
  /** Something is written already. */
  hasText: boolean;
}

/**
 * The first match wins. A title or summary goes only to its own field, whatever is selected. A
 * draft with text present gives 'caret' and then 'everything'; with none, only 'everything', as
 * there is nothing to insert into. The other kinds replace what they were asked about: 'polish' on
 * selected words gives 'selection', otherwise 'text'.
 */
function placesFor({ kind, isPart, hasText }: SuggestionCardProps): readonly Chosen['place'][] {
  if (kind === 'title' || kind === 'summary') return [kind];
  if (kind === 'draft') return hasText ? ['caret', 'everything'] : ['everything'];
  return [isPart ? 'selection' : 'text'];
}

/**
 * Titles and summaries are shown as plain words, the rest as formatted text. On an empty
 * announcement 'everything' is labelled "Use", since nothing would be replaced. The title is sent
 * along with each place, though put reads it only for 'everything'.
 */
export function SuggestionCard(props: SuggestionCardProps) {
  const { suggestion, kind, hasText } = props;
  const { title, text } = suggestion;
  const t = useTexts();
  const close = useCloseSheet();
  return (
    <AppCard padding="flex flex-col gap-10 p-14" raised={false} variant="soft">
      {kind === 'draft' && title && (
        <p className="text-body-large font-bold" dir="auto">
          {title}
        </p>
      )}
      {kind === 'title' || kind === 'summary' ? (
        <p className="text-body" dir="auto">
          {text}
        </p>
      ) : (
        <FormattedText compact isPreview text={text} />
      )}
      <div className="flex flex-wrap justify-end gap-8">
        {placesFor(props).map((place) => (
          <AppButton
            key={place}
            label={t(...(place === 'everything' && !hasText ? useIt : places[place]))}
            onPress={() => close({ place, title, text } satisfies Chosen)}
            size="sm"
            variant={place === 'caret' ? 'outline' : 'primary'}
          />
        ))}
      </div>
    </AppCard>
  );
}
