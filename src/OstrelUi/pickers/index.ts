/** Choosing an order, a colour, a page. */

export {};
