// The field in which long formatted texts are written. Its library comes with the first editor.
import { defaultKeymap, history, historyKeymap, redo, redoDepth, undo, undoDepth } from '@codemirror/commands';
import { EditorState, Prec, Transaction } from '@codemirror/state';
import { EditorView, keymap, placeholder } from '@codemirror/view';
import { type Ref, useEffect, useEffectEvent, useImperativeHandle, useRef } from 'react';
import { newListLine, type Selected, type TextCommand, toggleMark } from '#core/model/markdown-editing.ts';
import { tr } from '#core/state/language.ts';
import { highlighting } from './highlight.ts';

/**
 * What the toolbar and useMarkdownEditor may do with the field, without knowing the library behind
 * it.
 */
export interface MarkdownEditor {
  /** Changes the text as one step that can be undone, and gives the keyboard back to it. */
  run(command: TextCommand): void;
  undo(): void;
  redo(): void;
  focus(): void;
  /**
   * Empty when only a caret stands in the text.
   */
  readonly selectedText: string;
  /**
   * The whole text with the two offsets of the selection, as a TextCommand takes it.
   */
  readonly selected: Selected;
}

/**
 * Reported after every update of the view, so that the buttons can be switched on and off.
 */
export interface UndoSteps {
  readonly canUndo: boolean;
  readonly canRedo: boolean;
}

export interface MarkdownFieldProps {
  /**
   * Fills the editor at the start; later values are merged into the text that is there.
   */
  value: string;
  onChanged: (text: string) => void;
  /** Ctrl+K. */
  onLink: () => void;
  onSteps: (steps: UndoSteps) => void;
  /**
   * Serves as the placeholder and as the accessible name, and is read once, when the view is
   * built.
   */
  hint: string;
  isReadOnly?: boolean;
  ref: Ref<MarkdownEditor>;
}

/** Stands between two marks when nothing is selected. */
export const placeholderWord = () => tr('متن', 'text', 'نص');

/**
 * Takes only the main selection, with from never behind to. The direction in which it was drawn is
 * lost, so show puts the caret at its end.
 */
const selectedIn = ({ doc, selection }: EditorState): Selected => ({
  text: doc.toString(),
  from: selection.main.from,
  to: selection.main.to,
});

/** Only what differs is exchanged, so that the undo of it is as small. */
function difference(view: EditorView, text: string) {
  // Skips the common start, then the common end. From "abc" to "abXc" start is 2 and end is 1,
  // which leaves from 2, to 2 and insert "X".
  const before = view.state.doc.toString();
  let start = 0;
  while (start < before.length && start < text.length && before[start] === text[start]) start++;
  let end = 0;
  // The end may not reach into the start already counted. From "aa" to "aaa" start is 2, so the
  // limit is 0; without it both letters would count twice and "to" would fall before "from".
  while (end < Math.min(before.length, text.length) - start && before.at(-1 - end) === text.at(-1 - end)) end++;
  return { from: start, to: before.length - end, insert: text.slice(start, text.length - end) };
}

/**
 * Brings the result of a command into the view. The offsets count in the new text, which is how
 * CodeMirror reads a selection sent along with changes.
 */
function show(view: EditorView, { text, from, to }: Selected) {
  view.dispatch({
    changes: difference(view, text),
    selection: { anchor: from, head: to },
    scrollIntoView: true,
    userEvent: 'input',
  });
}

export function MarkdownField(props: MarkdownFieldProps) {
  const { value, onChanged, onLink, onSteps, hint, isReadOnly = false, ref } = props;
  const place = useRef<HTMLDivElement>(null);
  const editor = useRef<EditorView>(undefined);
  // A value from outside also fires the update listener. Comparing with the current value keeps it
  // from being reported back to where it came from.
  const changed = useEffectEvent((text: string) => text !== value && onChanged(text));
  const link = useEffectEvent(onLink);
  const steps = useEffectEvent((state: EditorState) =>
    onSteps({ canUndo: undoDepth(state) > 0, canRedo: redoDepth(state) > 0 }),
  );
  // An effect event, so that the view is built once and still reads the props of that moment. The
  // listener and keys inside it reach later props through changed, link and steps.
  const begin = useEffectEvent(() => {
    const apply = (command: TextCommand) => (view: EditorView) => {
      show(view, command(selectedIn(view.state)));
      return true;
    };
    // These stand before the default keys by Prec.high, and returning true ends the search.
    // Otherwise Mod-i would go on to a default command of CodeMirror.
    const ownKeys = [
      { key: 'Mod-b', run: (view: EditorView) => apply(toggleMark('**', placeholderWord()))(view) },
      { key: 'Mod-i', run: (view: EditorView) => apply(toggleMark('_', placeholderWord()))(view) },
      {
        key: 'Mod-k',
        run() {
          link();
          return true;
        },
      },
      {
        key: 'Enter',
        run(view: EditorView) {
          // Without a next list line the result is undefined and run returns false, so Enter falls
          // through to the default keymap.
          const next = newListLine(selectedIn(view.state));
          if (next) show(view, next);
          return next !== undefined;
        },
      },
    ];
    return new EditorView({
      parent: place.current!,
      state: EditorState.create({
        doc: value,
        extensions: [
          history(),
          Prec.high(keymap.of(ownKeys)),
          keymap.of([...historyKeymap, ...defaultKeymap]),
          placeholder(hint),
          EditorState.readOnly.of(isReadOnly),
          EditorView.editable.of(!isReadOnly),
          highlighting,
          EditorView.lineWrapping,
          EditorView.perLineTextDirection.of(true),
          EditorView.contentAttributes.of({ 'aria-label': hint, autocapitalize: 'sentences', spellcheck: 'true' }),
          EditorView.updateListener.of(({ docChanged, state }) => {
            if (docChanged) changed(state.doc.toString());
            // Runs for mere caret moves too; onSteps in useMarkdownEditor drops what has not
            // changed.
            steps(state);
          }),
          look,
        ],
      }),
    });
  });

  // Must stand before the effect for value: effects run in order, and that one needs the view. On
  // mounting it finds the same text and does nothing.
  useEffect(() => {
    const view = begin();
    editor.current = view;
    return () => {
      editor.current = undefined;
      view.destroy();
    };
  }, []);
  // What comes from outside, such as a colleague’s words, leaves the caret where it is, and no “Undo” takes it away.
  useEffect(() => {
    const view = editor.current;
    // After typing, the value that comes back equals the text, so the round trip ends here without
    // another transaction.
    if (!view || view.state.doc.toString() === value) return;
    // Has to be read before the dispatch. In an empty field the caret goes behind the arriving
    // text; otherwise CodeMirror carries it along through the change.
    const isEmpty = view.state.doc.length === 0;
    view.dispatch({
      changes: difference(view, value),
      ...(isEmpty && { selection: { anchor: value.length } }),
      annotations: Transaction.addToHistory.of(false),
    });
  }, [value]);

  // React attaches this handle before the effect above has built the view. That is why each method
  // looks up editor.current when it is called.
  useImperativeHandle(ref, () => ({
    run(command) {
      const view = editor.current!;
      show(view, command(selectedIn(view.state)));
      view.focus();
    },
    // The command tells by a boolean whether it did anything; void drops it to fit the interface.
    undo: () => void undo(editor.current!),
    redo: () => void redo(editor.current!),
    focus: () => editor.current?.focus(),
    get selectedText() {
      const { text, from, to } = selectedIn(editor.current!.state);
      return text.slice(from, to);
    },
    get selected() {
      return selectedIn(editor.current!.state);
    },
  }));
  return <div className="text-body-large leading-[1.9]" ref={place} />;
}

const look = EditorView.theme({
  '&.cm-focused': { outline: 'none' },
  '.cm-scroller': { fontFamily: 'inherit', lineHeight: 'inherit', overflow: 'visible' },
  '.cm-content': { padding: '0', minHeight: '10lh', caretColor: 'var(--color-primary)' },
  // Each line runs the way of its own first letter.
  '.cm-line': { padding: '0', unicodeBidi: 'plaintext', textAlign: 'start' },
  // As a part of its line it runs the way of its own words.
  '.cm-placeholder': { color: 'var(--color-text-muted)', display: 'inline' },
});
