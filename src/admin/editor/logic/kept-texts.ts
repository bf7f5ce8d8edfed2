// What was written on this device and has not reached the server. Each text has a place of its own, so that no other one ever
// takes it.
import { docOf, textListOf } from '#core/model/json.ts';
import { isDoc, type RecordType } from '#core/model/record.ts';
import type { KeyValueStore } from '#core/platform/key-value-store.ts';

export interface KeptText<R> {
  /** The name under which it is kept. */
  readonly place: string;
  readonly draft: R;
  /** The server has never said that it has it. */
  readonly isNew: boolean;
  /** How the server had it when the changes began, or may have it since a save without an answer. */
  readonly began: R | undefined;
  /** The fields in which a colleague wants something else, as it stands in `began`. */
  readonly undecided: readonly string[];
  /** When it was written, in ms. */
  readonly at: number;
}

export class KeptTexts<R extends { readonly id: string }> {
  readonly #record: RecordType<R>;
  readonly #store: KeyValueStore;
  readonly #beginning: string;

  /** @param name stands at the beginning of the names of all places */
  constructor(record: RecordType<R>, store: KeyValueStore, name: string) {
    this.#record = record;
    this.#store = store;
    this.#beginning = `${name}.`;
  }

  placeFor(id: string): string {
    return this.#beginning + id;
  }

  keep({ place, draft, began, ...facts }: KeptText<R>) {
    const { toJson } = this.#record;
    const kept = { draft: toJson(draft), began: began ? toJson(began) : null, ...facts };
    // Without room on the device the text is still on the page.
    this.#store.setString(place, JSON.stringify(kept)).catch(() => {});
  }

  forget(place: string) {
    this.#store.remove(place).catch(() => {});
  }

  /** The latest first. */
  all(): readonly KeptText<R>[] {
    this.#store.reread(this.#beginning);
    const places = this.#store.keys().filter((key) => key.startsWith(this.#beginning));
    return places.flatMap((place) => this.#read(place) ?? []).sort((a, b) => b.at - a.at);
  }

  #read(place: string): KeptText<R> | undefined {
    try {
      const kept = docOf(JSON.parse(this.#store.getString(place) ?? ''));
      const { read } = this.#record;
      // Earlier versions kept the draft alone, a new one under a name that all of them shared.
      if (!isDoc(kept.draft)) {
        const isNew = place === this.placeFor('new');
        return { place, draft: read(kept), isNew, began: undefined, undecided: [], at: 0 };
      }
      return {
        place,
        draft: read(kept.draft),
        isNew: kept.isNew === true,
        began: isDoc(kept.began) ? read(kept.began) : undefined,
        undecided: textListOf(kept.undecided),
        at: Number(kept.at),
      };
    } catch {}
  }
}
