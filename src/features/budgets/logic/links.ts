/** Leads to a budget; with a new cap, in rials, to its form. */
export const budgetLink = (id: string, capRials = 0): string =>
  `/app/budgets?${new URLSearchParams({ open: id, ...(capRials >= 1 && { cap: String(Math.round(capRials)) }) })}`;

/** Leads to the form for a new budget; the amount is in the currency in which the person counts. */
export const budgetSuggestionLink = (categoryId: string, amount: number): string =>
  `/app/budgets?${new URLSearchParams({ suggest: categoryId, amount: String(Math.round(amount)) })}`;
