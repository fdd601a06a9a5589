// What the platform's store sells, with its own words for price and currency.
import { articleRows } from '../world/shop.js';

export default {
  'Products.json': { products: articleRows.map((row) => ({
    sku: row.charge_article_item_id, price: `￥${row.portal_point.toLocaleString('en')}`, priceCurrencyCode: 'JPY', title: row.charge_article_name, description: row.charge_article_outline_explanation,
  })) },
};
